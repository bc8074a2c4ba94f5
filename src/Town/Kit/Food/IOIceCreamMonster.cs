namespace Wuvi.Kit.Food;

/// <summary>An ice cream that also fits under the spout of a drinks machine, which gives it another flavour at every tap.</summary>
public sealed class IOIceCreamMonster : IOEatableItem
{
    /// <summary>Its flavours. They replace its first layer.</summary>
    public List<Sprite> iceCreamSprites = [];

    int? flavour;
    Sprite? unflavoured;

    public override void Init()
    {
        base.Init();
        id = ID.ICECREAM;
        onReleaseFilter.AddInteractors(ID.MUG_HOLDER);
    }

    /// <summary>The next flavour. All ice creams of the town take turns, and after the last one the first comes again.</summary>
    public void SetIceCreamSprites()
    {
        if (_renderer == null || iceCreamSprites.Count == 0) return;
        SetSprite(Town.Current.IceCreamsServed++ % iceCreamSprites.Count);
        this.Squash();
    }

    public void SetSprite(int number)
    {
        unflavoured ??= _renderer!.sprite;
        flavour = number;
        _renderer!.sprite = iceCreamSprites[number];
    }

    protected override void BecomeFresh()
    {
        base.BecomeFresh();
        if (flavour == null) return;
        _renderer!.sprite = unflavoured;
        flavour = null;
    }

    [Saved("flavour", OnlyIfSet = true)]
    int? Flavour
    {
        get => flavour;
        set
        {
            if (value is { } number && number >= 0 && number < iceCreamSprites.Count) SetSprite(number);
        }
    }
}
