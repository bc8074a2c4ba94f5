namespace Wuvi.Kit.Food;

/// <summary>Food with a second look, in which it is eaten. It is saved.</summary>
public abstract class CookableFood : IOEatableItem
{
    /// <summary>The hidden layer with its cooked look; a dish that has none only gets hot.</summary>
    [Own] public SpriteRenderer? cooked;

    /// <summary>What a knife makes of it once it is cooked.</summary>
    public Template? slice;

    /// <summary>It has its cooked look. That is saved, and a fresh one comes back.</summary>
    [Saved("cooked", OnlyIfSet = true)]
    public bool IsCooked
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            if (cooked != null) (_renderer!.sprite, cooked.sprite) = (cooked.sprite, _renderer.sprite);
            if (slice == null) return;
            cuttedPrefab = value ? slice : null;
            cutable = value;
        }
    }

    public override void Init()
    {
        base.Init();
        cutable = slice == null;
    }

    protected override void BecomeFresh()
    {
        base.BecomeFresh();
        IsCooked = false;
    }
}
