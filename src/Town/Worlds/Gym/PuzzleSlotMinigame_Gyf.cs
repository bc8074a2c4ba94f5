using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Gym;

/// <summary>A place for a tile.</summary>
public sealed class PuzzleSlotMinigame_Gyf : TileSlot;
