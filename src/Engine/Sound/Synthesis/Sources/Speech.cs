namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>The way of a mouth through the letters of a word, one control step at a time.</summary>
sealed class Speech
{
    /// <summary>The mouth closes so long before the sound is over.</summary>
    const double ClosingSeconds = 0.04;

    /// <summary>How far a throat drifts off its pitch at most, as a share, and how fast.</summary>
    const float MostDrift = 0.035f, DriftEase = 0.06f;

    static readonly float VolumeEase = Ease(0.009);

    readonly MouthShape[] letters;
    readonly SoundRandom random;
    readonly double vowelSeconds;
    readonly float shapeEase, liltRange;
    int current;
    double currentEnds;
    float liltAim;

    public Speech(SoundLayer layer, double seconds, SoundRandom random)
    {
        this.random = random;
        letters = [.. layer.Kind.Select(MouthShape.Of)];
        vowelSeconds = (seconds - ClosingSeconds) / letters.Sum(letter => letter.Length);

        // The mouth moves fast in quick babble and slowly in long calls.
        shapeEase = Ease(Math.Clamp(vowelSeconds * 0.25, 0.008, 0.12));
        liltRange = (float)layer.Lilt;
        liltAim = random.Signed() * liltRange;
        currentEnds = letters[0].Length * vowelSeconds;
        Mouth = letters[0].Silent;
    }

    public MouthShape Mouth { get; private set; }

    /// <summary>Semitones by which the melody of speech has left the written pitch.</summary>
    public float Lilt { get; private set; }

    /// <summary>No throat holds a pitch exactly: the share by which this one is off.</summary>
    public float Drift { get; private set; }

    /// <summary>Moves the mouth on by one control step, to that second.</summary>
    public void MoveTo(double second)
    {
        while (second > currentEnds && current < letters.Length - 1) BeginNextLetter();
        var letter = letters[current];
        ShapeMouth(second > currentEnds ? letter.Silent : letter);
        Lilt = Towards(Lilt, liltAim, shapeEase * 0.5f);
        Drift = Towards(Drift, MostDrift * random.Signed(), DriftEase);
    }

    void BeginNextLetter()
    {
        current++;
        currentEnds += letters[current].Length * vowelSeconds;
        if (letters[current].IsVowel) liltAim = random.Signed() * liltRange;
    }

    void ShapeMouth(MouthShape aim) => Mouth = aim with
    {
        LowHz = Towards(Mouth.LowHz, aim.LowHz, shapeEase),
        MiddleHz = Towards(Mouth.MiddleHz, aim.MiddleHz, shapeEase),
        HighHz = Towards(Mouth.HighHz, aim.HighHz, shapeEase),
        Voiced = Towards(Mouth.Voiced, aim.Voiced, VolumeEase),
        Hiss = Towards(Mouth.Hiss, aim.Hiss, VolumeEase),
    };

    /// <summary>The share of the way to go at each step, to have gone most of it after so many seconds.</summary>
    static float Ease(double seconds) => 1 - (float)Math.Exp(-Synth.ControlStep / (Synth.Rate * seconds));

    static float Towards(float value, float aim, float share) => value + share * (aim - value);
}
