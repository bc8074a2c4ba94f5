using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Aliens;

/// <summary>One of the beakers of an <see cref="IOColorPillSpawner"/>: it goes back there, as full as it is.</summary>
public sealed class PillBeaker : IOGlass, IKeepsItsState;
