namespace Wuvi.Kit.Gadgets;

/// <summary>A prop that is wound up and stopped. Its tap goes on to what lies behind.</summary>
public sealed class StartStopAnimation : Pausing
{
    /// <summary>Whether it runs at first.</summary>
    public bool animationstarted;

    /// <summary>Heard when it starts, and when it stops.</summary>
    [SoundKey] public string? AnimationOnSound, AnimationOffSound;

    public override void Init()
    {
        base.Init();
        if (!animationstarted) Run(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Run(!IsRunning);
        iSystem.Audio.PlayOneShot(IsRunning ? AnimationOnSound : AnimationOffSound);
        return base.OnTap(point, pointerId);
    }

    protected override void Halt(bool isHalted) => animator?.Enabled = !isHalted;
}
