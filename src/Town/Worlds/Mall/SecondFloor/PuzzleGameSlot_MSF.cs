using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>A place for a tile.</summary>
public sealed class PuzzleGameSlot_MSF : TileSlot;
