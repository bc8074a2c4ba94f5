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

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        if (painted is { } number) node["colour"] = number;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Number("colour") is { } number) Paint((int)number);
    }
}
