namespace Wuvi.Kit.Toys;

/// <summary>The body of a car, which can be painted.</summary>
public sealed class CarColoring : IOTapTarget
{
    /// <summary>Its pictures, one for each colour. They are hidden: the body shows the one that it is painted in.</summary>
    [Own] public List<SpriteRenderer> carcolors = [];

    int? painted;

    public override void Init()
    {
        base.Init();
        id = ID.APPLYCOLOR;
    }

    public void Paint(int number)
    {
        if (carcolors.ElementAtOrDefault(number)?.sprite is not { } picture) return;
        Get<SpriteRenderer>()!.sprite = picture;
        if (painted != number) Squash();
        painted = number;
    }

    [Saved("colour", OnlyIfSet = true)]
    int? Colour
    {
        get => painted;
        set => Paint(value!.Value);
    }
}
