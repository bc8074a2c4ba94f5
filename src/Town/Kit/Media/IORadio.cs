namespace Wuvi.Kit.Media;

/// <summary>
/// A radio: each tap turns it to its next tune, and after the last one it is off. All radios of a scene sound through the scene's one
/// source, so the one that was tapped last says what is heard.
/// </summary>
public class IORadio : IOSimple
{
    /// <summary>The tunes in their order.</summary>
    public List<SoundClip> audioClips = [];

    /// <summary>What plays "anim1" while there is music and "anim0" when there is none.</summary>
    [Own] public List<Animator> animations = [];

    [Own] protected AudioSource audioSource = null!;

    bool wasTappedLast;

    /// <summary>The tune that it is turned to; off comes after the last.</summary>
    [Saved("state", AsText = true)]
    public int clipIndex
    {
        get;
        private set => field = Math.Clamp(value, 0, audioClips.Count);
    }

    SoundClip? Tune => audioClips.ElementAtOrDefault(clipIndex);

    public override void Init()
    {
        base.Init();
        audioSource = iSystem.Node.GetOrAddComponent<AudioSource>();
        audioSource.loop = true;
        if (audioSource.IsPlaying) Dance("anim1");
    }

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        TakeMusicAlong();
    }

    protected override void UseUp()
    {
        TakeMusicAlong();
        base.UseUp();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        ChangeAudioClip();
        return true;
    }

    public void ChangeAudioClip()
    {
        clipIndex = (clipIndex + 1) % (audioClips.Count + 1);
        Sound();
    }

    /// <summary>One that was heard when the child left is heard again; any other waits for a tap.</summary>
    [Saved("playing", OnlyIfSet = true)]
    bool IsHeard
    {
        get => wasTappedLast && audioSource.IsPlaying;
        set
        {
            if (value) Sound();
        }
    }

    /// <summary>The radio that was tapped last is heard no more when it has gone.</summary>
    void TakeMusicAlong()
    {
        if (!wasTappedLast || !audioSource.IsPlaying) return;
        audioSource.Stop();
        foreach (var radio in Radios) radio.Dance("anim0");
    }

    IEnumerable<IORadio> Radios => iSystem.Node.GetAllBelow<IORadio>();

    void Sound()
    {
        audioSource.Stop();
        audioSource.clip = Tune;
        audioSource.Play();
        foreach (var radio in Radios.Append(this).Distinct())
        {
            radio.wasTappedLast = radio == this;
            radio.Dance(Tune == null ? "anim0" : "anim1");
        }
    }

    void Dance(string clip) => animations.ForEach(dancer => dancer.Restart(clip));

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        foreach (var dancer in animations)
            check.NeedsClip(nameof(animations), dancer, "anim0", "anim1");
    }
}
