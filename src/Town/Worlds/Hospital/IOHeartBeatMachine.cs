namespace Wuvi.Worlds.Hospital;

/// <summary>Beside a bed: its heart beats in the clip "anim1" while somebody lies there, and rests in "anim0".</summary>
public sealed class IOHeartBeatMachine : IOTapTarget
{
    /// <summary>The bed that it stands beside.</summary>
    [Own] public IEBed ieBed = null!;

    [Own] Animator animator = null!;

    public override void Init()
    {
        base.Init();
        id = ID.HEARTBEAT;
        animator = Get<Animator>()!;
    }

    public override void IUpdate()
    {
        animator.Play(ieBed.IsCharacterPresent() ? "anim1" : "anim0");
        base.IUpdate();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } shown) check.Mistake(nameof(ieBed), "nothing shows the heart: give it \"clips\"");
        else check.NeedsClip(nameof(ieBed), shown, "anim0", "anim1");
    }
}
