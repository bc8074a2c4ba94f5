namespace Wuvi.Kit.Puzzles.Planets;

/// <summary>The pale shape of a piece that is missing.</summary>
public sealed class PlanetSilvet : IOTapTarget;
