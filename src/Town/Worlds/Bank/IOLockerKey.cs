namespace Wuvi.Worlds.Bank;

/// <summary>A key for the big locker.</summary>
public sealed class IOLockerKey : IOSimple
{
    /// <summary>Its picture in a hole; left out, the usual one.</summary>
    public Sprite? holdSprite;

    /// <summary>Where it can be touched while it is in a hole; left out, as everywhere.</summary>
    public Shape? holdCollider;

    /// <summary>The number of its hole.</summary>
    public int keyNumber;

    Sprite? normalSprite;

    public override void Init()
    {
        base.Init();
        id = ID.LOCKERKEY;
        onReleaseFilter.AddInteractors(ID.KEYHOLE);
        normalSprite = GetSprite();
    }

    internal void Hold(bool isHolded)
    {
        _renderer?.sprite = (isHolded ? holdSprite : null) ?? normalSprite;
        MoveTouchArea(isHolded ? holdCollider : null);
    }
}
