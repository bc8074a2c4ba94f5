namespace Wuvi.Worlds.Castle.Yard;

/// <summary>A curtain that a burning candle sets on fire: "anim1", at whose end there is a new one.</summary>
public sealed class IOCastleParda : IOTapTarget
{
    /// <summary>Heard when it catches fire.</summary>
    [SoundKey] public string? pardafire;

    [Own] Animator? animator;

    public override void Init()
    {
        base.Init();
        id = ID.Castle_Parada;
        animator = Get<Animator>();
    }

    /// <summary>It sways.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(2);
        PlaySound("curtain");
        return true;
    }

    /// <summary>What burns already does not catch fire anew, and a new one must hang there first.</summary>
    public void PlayAnimation()
    {
        if (animator is { CurrentClip: "anim1", HasEnded: false }) return;
        Log.Info("pardafire");
        iSystem.Audio.PlayOneShot(pardafire);
        animator?.Restart("anim1");
    }
}
