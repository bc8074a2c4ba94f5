using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>A hose of a <see cref="FGFMiniGameManager"/>. At its fire it sprays for a while before it counts.</summary>
public sealed class FGFMiniGameMazeCrayon : IMazeCrayon
{
    const float SecondsToSpray = 7, SecondsToFallSilent = 0.2f;

    /// <summary>Plays "anim0" at rest and "anim1" when it has arrived.</summary>
    [Own] public Animator animator = null!;

    /// <summary>Heard while it is led on.</summary>
    [SoundKey] public string? crayonSound;

    [Own] AudioSource voice = null!;
    TimedTask? cor;
    double grewAt;

    public override void Init()
    {
        base.Init();
        voice = Node.GetOrAddComponent<AudioSource>();
        animator.Play("anim0");
    }

    /// <summary>It sounds as long as its line grows, though a slow finger does not let that grow at every tick.</summary>
    public override void IUpdate()
    {
        int drawn = _lineRenderer.points.Count;
        base.IUpdate();
        if (_lineRenderer.points.Count > drawn) grewAt = Stage.Time;
        bool isDrawing = IsSelected && isInteractive && Stage.Time - grewAt < SecondsToFallSilent;
        if (!isDrawing) voice.Stop();
        else if (!voice.IsPlaying) iSystem.Audio.PlayOn(voice, crayonSound, endlessly: true);
    }

    /// <summary>It runs on the screen, so that a maze that is put away meanwhile is solved all the same.</summary>
    protected override void OnArrived() => cor ??= _mazeManager?.Run(PlayWinAnimation());

    Steps PlayWinAnimation()
    {
        animator.Play("anim1");
        yield return Wait.Seconds(SecondsToSpray);
        if (!IsDestroyed) _mazeManager?.CrayonReachedDestination();
    }
}
