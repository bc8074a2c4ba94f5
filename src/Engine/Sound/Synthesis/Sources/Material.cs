namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>One way in which a struck thing swings.</summary>
/// <param name="Ratio">Its frequency as a multiple of the thing's pitch.</param>
/// <param name="Db">Its strength.</param>
/// <param name="Ring">How long it rings, compared with the first mode.</param>
readonly record struct MaterialMode(double Ratio, double Db, double Ring);

/// <summary>The dull knock that is heard before a struck thing rings.</summary>
/// <param name="Db">Its strength.</param>
/// <param name="Hz">How bright it is.</param>
/// <param name="Seconds">Until it has died away.</param>
readonly record struct MaterialKnock(double Db, double Hz, double Seconds);

/// <summary>What a thing is made of, as heard when it is struck.</summary>
/// <param name="Pitch">Its usual pitch in hertz.</param>
/// <param name="RingSeconds">Until the first mode has died away, at the usual pitch.</param>
/// <param name="RingSlope">How much shorter higher ones ring: 0 equally long, 1 half as long for each octave.</param>
/// <param name="Knock">The noise of the blow itself.</param>
/// <param name="IsTuned">An instrument: its modes are the same at every strike.</param>
/// <param name="Modes">The ways in which it swings.</param>
sealed record Material(
    double Pitch, double RingSeconds, double RingSlope, MaterialKnock Knock, bool IsTuned, MaterialMode[] Modes)
{
    public static readonly IReadOnlyDictionary<string, Material> All = new Dictionary<string, Material>
    {
        ["wood"] = new(430, 0.15, 0.6, new(-7, 1100, 0.04), IsTuned: false,
            [new(1, 0, 1), new(2.42, -2, 0.5), new(4.1, -6, 0.3), new(5.9, -12, 0.2)]),
        ["hollow"] = new(240, 0.20, 0.5, new(-7, 700, 0.07), IsTuned: false,
            [new(1, 0, 1), new(1.72, -3, 0.6), new(2.9, -6, 0.4), new(4.6, -12, 0.25)]),
        ["card"] = new(210, 0.10, 0.4, new(0, 700, 0.07), IsTuned: false,
            [new(1, 0, 1), new(1.55, -4, 0.7), new(2.35, -8, 0.5)]),
        ["cloth"] = new(140, 0.08, 0.3, new(4, 650, 0.10), IsTuned: false,
            [new(1, 0, 1), new(1.8, -10, 0.8)]),
        ["plastic"] = new(480, 0.09, 0.5, new(-3, 1500, 0.03), IsTuned: false,
            [new(1, 0, 1), new(1.83, -4, 0.6), new(2.9, -8, 0.45), new(4.4, -13, 0.3)]),
        ["rubber"] = new(140, 0.20, 0.5, new(-6, 500, 0.04), IsTuned: false,
            [new(1, 0, 1), new(2.1, -12, 0.5), new(3.4, -20, 0.4)]),
        ["stone"] = new(420, 0.08, 0.5, new(-1, 1100, 0.05), IsTuned: false,
            [new(1, 0, 1), new(1.9, -3, 0.65), new(3.1, -8, 0.4)]),
        ["ceramic"] = new(780, 0.28, 0.6, new(-10, 1800, 0.02), IsTuned: false,
            [new(1, 0, 1), new(1.86, -9, 0.7), new(2.93, -15, 0.5), new(4.2, -24, 0.4)]),
        ["glass"] = new(920, 0.65, 0.5, new(-16, 2000, 0.02), IsTuned: false,
            [new(1, 0, 1), new(2.31, -13, 0.6), new(4.2, -24, 0.4)]),
        ["metal"] = new(360, 0.70, 0.5, new(-8, 1400, 0.04), IsTuned: false,
            [new(1, 0, 1), new(1.59, -5, 0.8), new(2.28, -9, 0.6), new(3.37, -14, 0.45), new(4.71, -21, 0.3)]),
        ["tin"] = new(520, 0.20, 0.5, new(-5, 1700, 0.03), IsTuned: false,
            [new(1, 0, 1), new(1.47, -4, 0.9), new(2.13, -8, 0.7), new(3.2, -14, 0.5)]),
        ["coin"] = new(1350, 0.40, 0.5, new(-14, 2600, 0.01), IsTuned: false,
            [new(1, 0, 1), new(1.52, -6, 0.8), new(2.41, -15, 0.5)]),
        ["drum"] = new(110, 0.35, 0.4, new(-8, 500, 0.05), IsTuned: false,
            [new(1, 0, 1), new(1.59, -8, 0.6), new(2.14, -13, 0.5), new(2.65, -18, 0.4)]),
        ["marimba"] = new(262, 0.95, 0.7, new(-12, 900, 0.03), IsTuned: true,
            [new(1, 0, 1), new(3.98, -9, 0.28), new(9.6, -22, 0.12)]),
        ["kalimba"] = new(392, 1.5, 0.5, new(-15, 800, 0.04), IsTuned: true,
            [new(1, 0, 1), new(2.0, -19, 0.7), new(5.6, -16, 0.2)]),
        ["musicbox"] = new(784, 1.9, 0.4, new(-28, 2500, 0.01), IsTuned: true,
            [new(1, 0, 1), new(1.003, -9, 1), new(3.0, -18, 0.4), new(5.9, -24, 0.15)]),
        ["glock"] = new(1047, 1.5, 0.4, new(-28, 3000, 0.01), IsTuned: true,
            [new(1, 0, 1), new(2.74, -22, 0.35), new(5.3, -36, 0.15)]),
        ["bell"] = new(523, 2.2, 0.4, new(-24, 2000, 0.02), IsTuned: true,
            [new(1, 0, 1), new(0.5, -14, 1.1), new(2.0, -9, 0.7), new(3.0, -14, 0.5), new(4.15, -22, 0.3)]),
        ["gong"] = new(131, 3.0, 0.3, new(-14, 600, 0.08), IsTuned: true,
            [new(1, 0, 1), new(1.5, -8, 0.9), new(2.02, -7, 0.8), new(2.66, -13, 0.6), new(3.4, -18, 0.5)]),
        ["bass"] = new(82, 1.1, 0.4, new(-20, 400, 0.04), IsTuned: true,
            [new(1, 0, 1), new(2.0, -8, 0.6), new(3.0, -17, 0.4), new(4.0, -25, 0.25)]),
        ["tom"] = new(98, 0.40, 0.4, new(-12, 400, 0.04), IsTuned: true,
            [new(1, 0, 1), new(1.59, -13, 0.5), new(2.3, -20, 0.3)]),
        ["block"] = new(620, 0.11, 0.5, new(-10, 1200, 0.02), IsTuned: true,
            [new(1, 0, 1), new(2.6, -14, 0.6)]),
    };
}
