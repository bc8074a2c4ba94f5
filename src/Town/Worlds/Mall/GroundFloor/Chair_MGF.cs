namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>A chair with a key in it, which jumps out when somebody sits down.</summary>
public sealed class Chair_MGF : IOChair
{
    const float SecondsInTheAir = 0.5f;

    /// <summary>The key that jumps out of the chair.</summary>
    public Link<HiddenKey_MGF> HiddenKey;

    /// <summary>Where the key jumps out, and where it comes to lie.</summary>
    [Own] public Node frompos = null!, toPos = null!;

    /// <summary>Heard when the key jumps out, and when the chair is tapped and it rattles.</summary>
    [SoundKey] public string? revealSound, rattleSound;

    Link<HiddenDoor_MGF> hiddenDoor_MGF;
    TimedTask? reveal;
    bool isRevealed;

    bool IsDone => HiddenKey.Value == null || hiddenDoor_MGF.Value is { IsUnlocked: true };

    public override void Init()
    {
        base.Init();
        HiddenKey.Value?.Node.Show(false);
        OnNewcomer += _ => FindKey();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (HiddenKey.Value is { } key && key.TouchCollider.Enabled != isRevealed) key.ToggleAllColliders(isRevealed);
    }

    /// <summary>It rattles for as long as the key is in it and wanted.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        FindDoor();
        if (!isRevealed && !IsDone) iSystem.Audio.PlayOneShot(rattleSound);
        Squash();
        return true;
    }

    void FindKey()
    {
        if (HiddenKey.Value is { } key && reveal is not { IsRunning: true }) reveal = Run(Show(key));
    }

    /// <summary>The key jumps out and comes to lie in the open, and the sign at its door tells where it belongs.</summary>
    public Steps Show(HiddenKey_MGF key)
    {
        FindDoor();
        if (IsDone || key.IsSelected) yield break;
        if (!isRevealed) key.Node.Position = Position.SetZ(toPos.Position.Z);
        key.Node.Show(true);
        key.MoveTo(frompos.Position);
        iSystem.Audio.PlayOneShot(revealSound);
        yield return Wait.Seconds(SecondsInTheAir);
        if (key.IsDestroyed) yield break;
        isRevealed = true;
        // One that lay there already may be in a hand by now.
        if (!key.IsSelected) key.MoveTo(toPos.Position);
        if (hiddenDoor_MGF.Value is { } door) Run(door.SlideDoor());
    }

    void FindDoor() => hiddenDoor_MGF = iSystem.Node.First<HiddenDoor_MGF>();
}
