namespace Wuvi.Core.Sound;

/// <summary>
/// A room has one music at a time: whatever was switched on last is heard, and all others go on unheard. When it stops, the one before is
/// heard again.
/// </summary>
public sealed class Conductor : Component, ILateUpdates
{
    /// <summary>Below this volume a film in the next hall is no music here.</summary>
    const float Audible = 0.05f;

    /// <summary>A film begins again after a pause, in which nothing else is to be heard.</summary>
    const float LongestPause = 3;

    /// <summary>By then, all that played when the child left has begun again, in whatever order.</summary>
    const float SecondsToResume = 5;

    /// <summary>The one switched on last comes last.</summary>
    readonly List<Turn> turns = [];

    sealed class Turn(string tune)
    {
        public string Tune => tune;

        public double LastsUntil { get; set; }
    }

    public bool HasMusic => turns.Count > 0;

    /// <summary>The tunes in their order, to be saved with the room.</summary>
    public IEnumerable<string> Tunes
    {
        get => turns.Select(turn => turn.Tune);
        set
        {
            turns.Clear();
            foreach (string tune in value) turns.Add(new(tune) { LastsUntil = Stage.Time + SecondsToResume });
        }
    }

    public static bool IsMusic(AudioSource source) =>
        source is { volume: > Audible, clip.Recipe.Level.Name: "music" } && !source.HasBeenSilentFor(LongestPause);

    public void LateUpdate()
    {
        var sources = Node.All<AudioSource>();
        foreach (var source in sources)
            if (IsMusic(source)) TurnOf(source.clip!.Name).LastsUntil = Stage.Time;
        for (int i = turns.Count - 1; i >= 0; i--)
            if (turns[i].LastsUntil < Stage.Time) turns.RemoveAt(i);

        // Those who play in a band share a node.
        Node? heard = null;
        foreach (var source in sources)
            if (IsMusic(source) && source.clip!.Name == turns[^1].Tune) heard = source.Node;
        foreach (var source in sources) source.StepBack(isUnheard: source.Node != heard && IsMusic(source));
    }

    Turn TurnOf(string tune)
    {
        foreach (var turn in turns)
            if (turn.Tune == tune) return turn;
        turns.Add(new(tune));
        return turns[^1];
    }
}
