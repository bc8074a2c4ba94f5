namespace Wuvi.Engine.Animation;

/// <summary>A clip that is shown like a film: played, stopped, and heard of when it has ended.</summary>
public sealed class Video : Component, ILateUpdates
{
    /// <summary>The animator that has the clip.</summary>
    [Own] public Animator animator = null!;

    /// <summary>The clip that it shows.</summary>
    public string clip = "";

    /// <summary>Plays beside the clip.</summary>
    public SoundClip? soundtrack;

    [Own] AudioSource voice = null!;
    bool isPlaying;

    public bool IsPlaying => isPlaying;

    /// <summary>Not raised by <see cref="Stop"/>.</summary>
    public event Action? Ended;

    public void Play()
    {
        isPlaying = animator.Has(clip);
        animator.Restart(clip);
        voice.Play();
    }

    /// <summary>Lets its sound come from another source, as from the loudspeakers of a cinema.</summary>
    public void SetTargetAudioSource(AudioSource speaker)
    {
        voice.Stop();
        (voice, speaker.clip, speaker.IsFilm) = (speaker, soundtrack, true);
    }

    /// <summary>Shows the last picture, in silence.</summary>
    public void Stop()
    {
        if (isPlaying) animator.SkipToEnd();
        isPlaying = false;
        voice.Stop();
    }

    public void LateUpdate()
    {
        if (!isPlaying || !animator.HasEnded) return;
        isPlaying = false;
        Ended?.Invoke();
    }

    /// <summary>The sound is made beforehand, or it would lag behind the picture.</summary>
    protected override void Awake()
    {
        voice = Node.Add(new AudioSource { clip = soundtrack, IsFilm = true });
        if (soundtrack != null) Stage.Speaker?.Prepare(soundtrack);
    }
}
