namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>A curtain that a tap draws before what stands there, and behind it again.</summary>
public sealed class IOCurtainTap_Princess : IOSimpleTap
{
    const string Rustle = "curtain";

    /// <summary>Its place in state 0, and in state 1. The third number is its depth.</summary>
    [Place] public Vector3 pos1 = new(0, 0, -1), pos2 = new(0, 0, 2);

    [Own] AudioSource? audioSource;

    public override void Init()
    {
        audioSource = Get<AudioSource>();
        base.Init();
    }

    protected override void ShowState()
    {
        Node.LocalPosition = currentState == 1 ? pos2 : pos1;
        if (States.Count > 0) States.ShowOnly(currentState);
        else if (animator != null && tapTriggers.ElementAtOrDefault(currentState) is { } trigger)
        {
            if (trigger == "") animator.Play($"anim{currentState}");
            else animator.SetTrigger(trigger);
            return;
        }
        if (iSystem.IsReady && iSystem.Audio.GetAudioClip(OwnSound(Rustle)) is { } clip)
            audioSource?.Play(clip, audioSource.volume, endlessly: false);
    }
}
