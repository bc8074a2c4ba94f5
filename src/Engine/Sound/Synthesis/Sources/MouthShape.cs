namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>What a mouth does for one letter.</summary>
/// <param name="LowHz">Its first resonance.</param>
/// <param name="MiddleHz">Its second resonance.</param>
/// <param name="HighHz">Its third resonance.</param>
/// <param name="Voiced">How loud the throat is.</param>
/// <param name="Hiss">How loud the air is.</param>
/// <param name="Length">How long it takes, compared with a vowel.</param>
readonly record struct MouthShape(float LowHz, float MiddleHz, float HighHz, float Voiced, float Hiss, float Length)
{
    static readonly MouthShape Rest = new(500, 1400, 2500, 0, 0, 0.6f);

    public bool IsVowel => Voiced > 0.8f;

    /// <summary>The same mouth without throat or air.</summary>
    public MouthShape Silent => this with { Voiced = 0, Hiss = 0 };

    public static MouthShape Of(char letter) => char.ToLowerInvariant(letter) switch
    {
        'a' => new(760, 1180, 2500, 1, 0, 1),
        'e' => new(520, 1800, 2500, 1, 0, 1),
        'i' => new(300, 2150, 2900, 0.9f, 0, 1),
        'o' => new(520, 880, 2400, 1, 0, 1),
        'u' => new(320, 760, 2250, 0.95f, 0, 1),
        'm' => new(250, 900, 2100, 0.45f, 0, 0.5f),
        'n' => new(260, 1450, 2300, 0.45f, 0, 0.5f),
        'l' => new(360, 1250, 2600, 0.6f, 0, 0.45f),
        'r' => new(330, 1080, 1600, 0.55f, 0, 0.45f),
        'w' => new(300, 620, 2200, 0.6f, 0, 0.45f),
        'j' or 'y' => new(280, 2150, 2900, 0.6f, 0, 0.4f),
        'b' => new(300, 700, 2200, 0.08f, 0, 0.35f),
        'd' => new(320, 1700, 2600, 0.08f, 0, 0.35f),
        'g' => new(300, 1900, 2300, 0.08f, 0, 0.4f),
        'p' => new(350, 900, 2200, 0, 0.15f, 0.4f),
        't' => new(400, 2300, 3300, 0, 0.30f, 0.4f),
        'k' => new(450, 1900, 2500, 0, 0.25f, 0.45f),
        'h' => new(550, 1400, 2500, 0.08f, 0.30f, 0.45f),
        'f' => new(450, 1700, 2900, 0, 0.38f, 0.55f),
        'v' => new(320, 1200, 2400, 0.35f, 0.12f, 0.45f),
        's' => new(500, 3300, 4300, 0, 0.55f, 0.6f),
        'z' => new(320, 3000, 4000, 0.25f, 0.30f, 0.5f),
        _ => Rest,
    };
}
