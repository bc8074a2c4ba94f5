/*
 * Reports to the maze manager the first time OnLeftAtEnd runs, and ignores each later call.
 */
using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Office;

/// <summary>A crayon of a <see cref="MazeManager"/>.</summary>
public sealed class MazeCrayon : IMazeCrayon
{
    bool isCounted;

    protected override void OnLeftAtEnd()
    {
        if (isCounted) return;
        isCounted = true;
        _mazeManager?.CrayonReachedDestination();
    }
}
