namespace Wuvi.Engine.Sound.Synthesis.Recipes;

/// <summary>What a sound is made of, as written in a ".sound.json" file (see docs/sound.md).</summary>
public sealed class Recipe
{
    internal Recipe(string name)
    {
        Name = name;
        Keys = [name];
    }

    /// <summary>The file's name without folder and ending. The name seeds every random choice in the sound.</summary>
    public string Name { get; }

    /// <summary>"keys": the names under which the game asks for the sound.</summary>
    public IReadOnlyList<string> Keys { get; internal set; }

    /// <summary>"level": how loud the sound is made and how long it may be.</summary>
    public SoundLevel Level { get; internal set; } = SoundLevel.Named("object");

    /// <summary>"loop": the sound is endless, its end joins its start.</summary>
    public bool Loop { get; internal set; }

    /// <summary>"vary": semitones by which variants differ in pitch.</summary>
    public double Vary { get; internal set; } = 0.3;

    /// <summary>"len": seconds of a loop or of silence; 0 when not given.</summary>
    internal double Seconds { get; set; }

    /// <summary>"room": how much a small room echoes, 0 to 1.</summary>
    internal double Room { get; set; } = 0.1;

    /// <summary>"soft": everything above this frequency fades out.</summary>
    internal double SoftHz { get; set; } = 8000;

    /// <summary>"shift": semitones by which the whole sound is moved.</summary>
    internal double Shift { get; set; }

    /// <summary>"db": how much louder the sound is than its level.</summary>
    internal double Db { get; set; }

    /// <summary>"layers": what sounds together.</summary>
    internal SoundLayer[] Layers { get; set; } = [];

    /// <summary>"tune": notes played besides or instead of the layers.</summary>
    internal Tune? Tune { get; set; }

    /// <summary>Whether the loudness counts over the whole sound, not at the loudest moment.</summary>
    internal bool IsSustained => Loop || Level.IsSustained;

    /// <summary>Reads a recipe, or throws a <see cref="RecipeException"/>.</summary>
    /// <param name="name">The file's name without folder and ending.</param>
    /// <param name="json">The file's text.</param>
    /// <param name="readOther">Gives the text of the recipe that "like" names, or null when there is none.</param>
    public static Recipe Parse(string name, string json, Func<string, string?> readOther) => RecipeReader.Read(name, json, readOther);

    /// <summary>Makes the whole sound so many times as fast, at the same pitch.</summary>
    internal void SpeedUp(double speed)
    {
        Seconds /= speed;
        Tune?.Bpm *= speed;
        foreach (var layer in Layers) layer.SpeedUp(speed);
    }
}
