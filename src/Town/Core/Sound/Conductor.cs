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

    /// <summary>What was switched on last comes last; "" is here again.</summary>
    readonly List<string> awaited = [];

    [Own] InteractiveSystem room = null!;

    Link<AudioSource> heard;
    double heardAt, resumedAt;

    public bool HasMusic => heard.Value != null;

    /// <summary>What plays on and on, in the order in which it was switched on: to be saved with the room.</summary>
    public IEnumerable<string> Tunes
    {
        get => Node.GetAllBelow<AudioSource>().Where(source => IsOfMusic(source) && (source.IsFilm || (source.loop && !source.IsSilent)))
            .OrderBy(source => source.SwitchedOnAt).Select(source => source.clip!.Name);
        set
        {
            awaited.AddRange(value);
            resumedAt = Stage.Time;
        }
    }

    public static bool IsMusic(AudioSource source) => IsOfMusic(source) && !source.IsSilent;

    public void LateUpdate()
    {
        bool isResuming = Stage.Time < resumedAt + SecondsToResume;
        var sources = Node.All<AudioSource>();
        AudioSource? latest = null;
        foreach (var source in sources)
        {
            if (!IsMusic(source)) continue;
            if (isResuming && source.SwitchedOnAt > 0) TakeOldTurn(source);
            if (source.volume > Audible && !(source.SwitchedOnAt < latest?.SwitchedOnAt)) latest = source;
        }

        if (!IsInPause(heard, latest)) (heard, heardAt) = (latest, Stage.Time);

        // Those who play in a band share a node.
        foreach (var source in sources)
            source.StepBack(isUnheard: heard.Value is { } first && first.Node != source.Node && IsOfMusic(source));
    }

    static bool IsOfMusic(AudioSource source) => source.clip?.Recipe.Level.Name == "music";

    bool IsInPause(AudioSource? film, AudioSource? latest) =>
        film is { IsFilm: true, IsSilent: true, IsLive: true, volume: > Audible } && Stage.Time < heardAt + LongestPause
        && !(latest?.SwitchedOnAt > film.SwitchedOnAt);

    /// <summary>What begins by itself after a return was on before all that is switched on from now on.</summary>
    void TakeOldTurn(AudioSource source)
    {
        int turn = awaited.IndexOf(source.clip!.Name);
        if (turn >= 0) awaited[turn] = "";
        else if (room.IsReady) return;
        source.SwitchedOnAt = turn - awaited.Count;
    }

    protected override void Awake() => room = Get<InteractiveSystem>()!;
}
