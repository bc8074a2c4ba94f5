namespace Wuvi.Worlds.Hotel.Lobby;

/// <summary>A shell that cracks open when it lands on the floor, and on nothing softer.</summary>
public sealed class IOShell : IOSimple
{
    /// <summary>Its clip "anim1" is the cracking; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard when it cracks.</summary>
    [SoundKey] public string? Sound;

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
    }

    /// <summary>Before a wall it may come down on a table, which does it no harm.</summary>
    protected override void OnTakenBy(IEntity holder)
    {
        if (holder.id is ID.GROUND or ID.WALL && Parent == null && !iSystem.IsRestoring) Crack();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animator), animator ?? Get<Animator>(), "anim1");
    }

    void Crack()
    {
        animator?.Restart("anim1");
        iSystem.Audio.PlayOneShot(Sound);
    }
}
