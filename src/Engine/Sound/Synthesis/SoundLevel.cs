using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>How loud a kind of sound is. Every clip is brought to its level, so that no recipe sets a volume.</summary>
/// <param name="Name">What recipes call it.</param>
/// <param name="Loudness">Decibels, weighted as ears do it.</param>
/// <param name="HarshAbove">A clip whose spectrum has its middle above this frequency is harsh.</param>
/// <param name="Longest">Seconds that a clip may last unless it is a loop.</param>
/// <param name="IsSustained">Loudness counts over the whole clip, not at its loudest moment.</param>
public sealed record SoundLevel(string Name, double Loudness, double HarshAbove, double Longest, bool IsSustained = false)
{
    static readonly SoundLevel[] All =
    [
        new("ui", -25, 2200, 0.6),
        new("touch", -24, 2200, 0.8),
        new("object", -21, 2800, 3.0),
        new("voice", -20, 2200, 3.5),
        new("event", -18, 2800, 5.0),
        new("loop", -27, 3200, 30, IsSustained: true),
        new("ambience", -32, 3200, 60, IsSustained: true),
        new("music", -28, 1800, 90, IsSustained: true),
    ];

    internal static SoundLevel Named(string name) =>
        All.FirstOrDefault(level => level.Name == name)
        ?? throw new RecipeException($"unknown level \"{name}\" (use {string.Join(", ", All.Select(level => level.Name))})");
}
