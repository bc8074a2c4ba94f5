namespace Wuvi.Worlds.Aliens;

/// <summary>A capsule to sleep in. Its lamp tells whether somebody is in it, and its door shuts behind whoever comes or goes.</summary>
public sealed class IELockedBed : IEBed
{
    /// <summary>The lamp, a white layer.</summary>
    [Own] public SpriteRenderer? lightSprite;

    /// <summary>The colours of its lamp: while the capsule is empty, and while somebody is in it.</summary>
    public List<Tint> lightSpriteColor = [];

    /// <summary>The door, which leaves the sleeper's face free.</summary>
    [Own] public IOAnimatedDoor? animDoor;

    public override void Init()
    {
        base.Init();
        ShowLamp();
    }

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        animDoor?.ChangeTo(0);
    }

    /// <summary>Who comes back to a capsule that was left open finds it open.</summary>
    public override void PutBack(IObject thing)
    {
        base.Receive(thing);
        ShowLamp();
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        ShowLamp();
        animDoor?.ChangeTo(0);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (lightSprite != null && lightSpriteColor.Count != 2)
            check.Mistake(nameof(lightSpriteColor), "it needs two colours: empty, and occupied");
    }

    void ShowLamp() => lightSprite?.tint = lightSpriteColor[IsCharacterPresent() ? 1 : 0];
}
