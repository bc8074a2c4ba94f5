namespace Wuvi.Kit.Media;

/// <summary>
/// A music machine with a short list of tracks, each with its picture. A tap changes to the next one, which takes a moment,
/// and the fourth place of the list is silent.
/// </summary>
public sealed class MusicSystem : IOSimpleTap
{
    const int SilentPlace = 3;

    /// <summary>Seconds that a change takes; meanwhile it cannot be touched.</summary>
    public float delay = 2;

    /// <summary>The track that it begins with, counted from 0.</summary>
    public int index;

    /// <summary>One picture for each track.</summary>
    public List<Sprite> sp = [];

    /// <summary>One tune for each track; a silent one at the end needs none.</summary>
    public List<SoundClip> audios = [];

    /// <summary>Shows the track's picture.</summary>
    [Own] public SpriteRenderer body = null!;

    /// <summary>Plays the track's tune.</summary>
    [Own] public AudioSource music = null!;

    /// <summary>Seen while there is music.</summary>
    [Own] public Particles particals = null!;

    public override void Init()
    {
        base.Init();
        music.loop = true;
        PlayTrack();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        TouchCollider.Enabled = false;
        Run(generate());
        return true;
    }

    [Saved("index")]
    int Track
    {
        get => index;
        set
        {
            index = Math.Clamp(value, 0, sp.Count - 1);
            PlayTrack();
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        int tunes = sp.Count == SilentPlace + 1 ? SilentPlace : sp.Count;
        if (sp.Count == 0 || audios.Count < tunes) check.Mistake(nameof(audios), "each picture needs its tune, and at least one of both");
        if (index < 0 || index >= sp.Count) check.Mistake(nameof(index), $"there are {sp.Count} tracks, counted from 0");
        check.NeedsClip(nameof(animator), animator ?? Get<Animator>(), "anim0", "idle");
    }

    Steps generate()
    {
        try
        {
            yield return Wait.Seconds(delay);
        }
        finally
        {
            // Also when a cupboard is shut on it: there it stays out of reach, but not for ever.
            TouchCollider.Enabled = !Compartment.ShutsIn(Node);
        }
        index = (index + 1) % sp.Count;
        PlayTrack();
    }

    void PlayTrack()
    {
        bool isSilent = index == SilentPlace;
        body.sprite = sp[index];
        music.Stop();
        music.clip = isSilent ? null : audios[index];
        music.Play();
        particals.playing = !isSilent;
        animator?.Restart(isSilent ? "idle" : "anim0");
    }
}
