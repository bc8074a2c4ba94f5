using Wuvi.Engine.Sound.Synthesis.Sources;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>What makes a layer's sound.</summary>
enum LayerSource { Hit, Pluck, Tone, Noise, Voice }

/// <summary>A regular or irregular swing: how many times a second, and how far.</summary>
readonly record struct Wobble(double Rate, double Depth);

/// <summary>An envelope written out in seconds.</summary>
readonly record struct EnvelopeTimes(double Attack, double Hold, double Release);

/// <summary>One ingredient of a sound: a source, its filters and its rise and fall.</summary>
sealed class SoundLayer
{
    /// <summary>"hit", "pluck", "tone", "noise" or "voice", whichever the layer has.</summary>
    public LayerSource Source { get; set; }

    /// <summary>What the source's field says: the material, string, wave, colour of noise, or letters to say.</summary>
    public string Kind { get; set; } = "";

    /// <summary>"at": the second at which the layer begins.</summary>
    public double At { get; set; }

    /// <summary>"len": the seconds that the layer lasts; 0 leaves that to the source.</summary>
    public double Seconds { get; set; }

    /// <summary>"db": loudness beside the other layers.</summary>
    public double Db { get; set; }

    /// <summary>"hard": from a felt beater (0) to a hard stick (1).</summary>
    public double Hard { get; set; } = 0.4;

    /// <summary>"ring": times the usual ringing of a hit or string.</summary>
    public double Ring { get; set; } = 1;

    /// <summary>"bright": strength of a string's or voice's upper partials, 0 to 1.</summary>
    public double Bright { get; set; } = 0.5;

    /// <summary>"breath": share of air in a voice, 0 to 1.</summary>
    public double Breath { get; set; } = 0.1;

    /// <summary>"size": factor on a mouth's resonances; small creatures have larger numbers.</summary>
    public double Size { get; set; } = 1;

    /// <summary>"lilt": semitones by which a voice wanders from vowel to vowel.</summary>
    public double Lilt { get; set; }

    /// <summary>"q": how narrow the band is.</summary>
    public double Q { get; set; } = 1;

    /// <summary>"drive": roughness, 0 to 1.</summary>
    public double Drive { get; set; }

    /// <summary>"double": cents between two copies of a tone; 0 plays one.</summary>
    public double DoubleCents { get; set; }

    /// <summary>"pitch": hertz; left out, the source's usual one.</summary>
    public Glide? Pitch { get; set; }

    /// <summary>"low": only what is below this frequency passes.</summary>
    public Glide? LowPass { get; set; }

    /// <summary>"high": only what is above this frequency passes.</summary>
    public Glide? HighPass { get; set; }

    /// <summary>"band": only what is near this frequency passes.</summary>
    public Glide? BandPass { get; set; }

    /// <summary>"vol": a factor on the samples.</summary>
    public Glide? Volume { get; set; }

    /// <summary>"env" as a word.</summary>
    public string? EnvelopeName { get; set; }

    /// <summary>"env" as [attack, hold, release].</summary>
    public EnvelopeTimes? EnvelopeTimes { get; set; }

    /// <summary>"tremolo": the volume swings regularly.</summary>
    public Wobble Tremolo { get; set; }

    /// <summary>"vibrato": the pitch swings; the depth is in semitones.</summary>
    public Wobble Vibrato { get; set; }

    /// <summary>"flutter": the volume swings irregularly.</summary>
    public Wobble? Flutter { get; set; }

    /// <summary>"repeat": the layer sounds several times.</summary>
    public Repetition? Repeat { get; set; }

    /// <summary>A struck layer is set going once and dies away, where other sources sound for as long as they are asked to.</summary>
    public bool IsStruck => Source is LayerSource.Hit or LayerSource.Pluck;

    /// <summary>A layer rings out that is struck and that no envelope cuts short.</summary>
    public bool RingsOut => IsStruck && EnvelopeName == null && EnvelopeTimes == null;

    /// <summary>The pitch at which the layer begins; where none is written, the usual one of its source.</summary>
    public double StartHz => Pitch?.First ?? Source switch
    {
        LayerSource.Hit => Material.All[Kind].Pitch,
        LayerSource.Pluck => 196,
        LayerSource.Tone => 440,
        _ => 260,
    };

    /// <summary>Makes the layer so many times as fast. Its pitches and swings stay as they are.</summary>
    public void SpeedUp(double speed)
    {
        At /= speed;
        Seconds /= speed;
        Pitch = Pitch?.Faster(speed);
        LowPass = LowPass?.Faster(speed);
        HighPass = HighPass?.Faster(speed);
        BandPass = BandPass?.Faster(speed);
        Volume = Volume?.Faster(speed);
        Repeat?.Every /= speed;
        if (EnvelopeTimes is { } times) EnvelopeTimes = new(times.Attack / speed, times.Hold / speed, times.Release / speed);
    }
}
