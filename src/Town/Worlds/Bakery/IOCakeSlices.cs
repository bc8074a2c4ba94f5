namespace Wuvi.Worlds.Bakery;

/// <summary>What a knife makes of an <see cref="IOCake"/>.</summary>
public sealed class IOCakeSlices : DecoratedCake
{
    /// <summary>All that can be on a whole cake.</summary>
    public List<Sprite> onCake = [];

    /// <summary>How all that can be on a whole cake looks on slices, in the same order.</summary>
    public List<Sprite> onSlices = [];

    protected override Sprite? Fit(Sprite? decoration)
    {
        int look = onCake.FindIndex(sprite => sprite.Name == decoration?.Name);
        return look < 0 ? decoration : onSlices[look];
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (onCake.Count != onSlices.Count) check.Mistake(nameof(onSlices), "it needs a picture for each that can be on a cake");
    }
}
