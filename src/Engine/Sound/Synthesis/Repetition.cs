namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>How often and how irregularly a layer sounds again.</summary>
sealed class Repetition
{
    /// <summary>"times": how often the layer sounds in all.</summary>
    public int Times { get; set; } = 1;

    /// <summary>"every": seconds from one time to the next; 0 spreads the times over the loop, or sets them end to end.</summary>
    public double Every { get; set; }

    /// <summary>"random": from a steady beat (0) to rain (1).</summary>
    public double Irregularity { get; set; }

    /// <summary>"slow": each gap is this many times the one before.</summary>
    public double Slowing { get; set; } = 1;

    /// <summary>"pitch": semitones of random spread.</summary>
    public double PitchSpread { get; set; }

    /// <summary>"step": semitones added each time.</summary>
    public double PitchStep { get; set; }

    /// <summary>"db": decibels of random spread.</summary>
    public double DbSpread { get; set; }

    /// <summary>"fade": decibels added each time.</summary>
    public double DbStep { get; set; }
}
