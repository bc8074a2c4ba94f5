namespace Wuvi.Core.Sound;

/// <summary>
/// A room has one music at a time: whatever was switched on last is heard, and all others go on unheard. When it stops, the one before is
/// heard again.
/// </summary>
public sealed class Conductor : Component, ILateUpdates
{
    /// <summary>What is softer here, as a film in the next hall is, leaves the room to others.</summary>
    const float Audible = 0.2f;

    /// <summary>Between two films nothing else is to be heard.</summary>
    const float LongestPause = 4;

    /// <summary>By then, all that played when the child left has begun again, in whatever order.</summary>
    const float SecondsToResume = 5;

    /// <summary>What played then, in the order in which it was switched on. "" stands for what has begun again.</summary>
    readonly List<string> awaited = [];

    [Own] InteractiveSystem room = null!;
    Link<AudioSource> heard;
    double heardAt, resumedAt;

    public bool HasMusic => heard.Value != null;

    /// <summary>What plays, in the order in which it was switched on: to be saved with the room.</summary>
    public IEnumerable<string> Tunes
    {
        get => Node.GetAllBelow<AudioSource>().Where(source => IsPlayingMusic(source) || source is { IsFilm: true, SwitchedOnAt: not 0 })
            .OrderBy(source => source.SwitchedOnAt).Select(NameOf);
        set
        {
            awaited.AddRange(value);
            resumedAt = Stage.Time;
        }
    }

    public static bool IsPlayingMusic(AudioSource source) => HasMusicIn(source) && !source.IsSilent;

    public void LateUpdate()
    {
        bool isResuming = !room.WasTouched || Stage.Time < resumedAt + SecondsToResume;
        var sources = Node.All<AudioSource>();
        AudioSource? latest = null;
        foreach (var source in sources)
        {
            if (!IsPlayingMusic(source)) continue;
            if (isResuming && source.SwitchedOnAt > 0) TakeOldTurn(source);
            if (source.volume > Audible && !(source.SwitchedOnAt < latest?.SwitchedOnAt)) latest = source;
        }

        if (!IsInPause(heard, latest)) (heard, heardAt) = (latest, Stage.Time);

        // Those who play in a band share a node.
        foreach (var source in sources)
            source.StepBack(isUnheard: heard.Value is { } first && first.Node != source.Node && HasMusicIn(source));
    }

    static bool HasMusicIn(AudioSource source) => source.clip?.Recipe.Level.Name == "music";

    /// <summary>At the next visit a screen may show another film.</summary>
    static string NameOf(AudioSource source) => source.IsFilm ? source.Node.Name : source.clip!.Name;

    bool IsInPause(AudioSource? film, AudioSource? latest) =>
        film is { IsFilm: true, IsSilent: true, IsLive: true, volume: > Audible } && Stage.Time < heardAt + LongestPause
        && !(latest?.SwitchedOnAt > film.SwitchedOnAt);

    /// <summary>What begins by itself was on before all that the child switches on.</summary>
    void TakeOldTurn(AudioSource source)
    {
        int turn = awaited.IndexOf(NameOf(source));
        if (turn >= 0) awaited[turn] = "";
        else if (room.WasTouched) return;
        source.SwitchedOnAt = turn - awaited.Count;
    }

    protected override void Awake() => room = Get<InteractiveSystem>()!;
}
