namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>One note, chord or beat of a track.</summary>
/// <param name="Beat">When it begins, counted from the start of its part.</param>
/// <param name="Beats">How long it lasts.</param>
/// <param name="Pitches">Hertz of all that sounds together; 0 is the sound's own pitch.</param>
/// <param name="Db">Its accent.</param>
readonly record struct TuneNote(double Beat, double Beats, double[] Pitches, double Db);

/// <summary>A stretch of a tune that may return: its length, and the notes of every track that plays in it.</summary>
sealed record TunePart(string Name, double Beats, IReadOnlyList<(TuneTrack Track, TuneNote Note)> Notes);

/// <summary>Notes for several instruments, arranged in parts.</summary>
sealed class Tune
{
    /// <summary>"bpm": beats a minute.</summary>
    public double Bpm { get; set; } = 96;

    /// <summary>"beats": beats in a bar.</summary>
    public double BeatsPerBar { get; set; } = 4;

    /// <summary>"swing": how late the notes between two beats come; 1 makes triplets.</summary>
    public double Swing { get; set; }

    /// <summary>"human": how unevenly the notes are timed and struck; 0 is a machine.</summary>
    public double Human { get; set; } = 1;

    /// <summary>"order": the parts as they follow each other.</summary>
    public TunePart[] Order { get; set; } = [];
}

/// <summary>One instrument of a tune.</summary>
sealed class TuneTrack
{
    /// <summary>"name": what messages call it.</summary>
    public string Name { get; set; } = "";

    /// <summary>"sound": the layers of one note.</summary>
    public SoundLayer[] Sound { get; set; } = [];

    /// <summary>"db": loudness beside the other tracks.</summary>
    public double Db { get; set; }

    /// <summary>"step": beats of a note that names no length.</summary>
    public double Step { get; set; } = 1;

    /// <summary>"gate": the share of its written length for which a held note sounds.</summary>
    public double Gate { get; set; } = 0.9;

    /// <summary>"A", "B" ...: the notes of each part, as written.</summary>
    public Dictionary<string, string> WrittenParts { get; } = [];
}
