using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Kit.Puzzles;

/// <summary>Around several pictures: when all of them are finished, it opens its doors.</summary>
public sealed class PuzzleFrameHeadManager : Component
{
    /// <summary>The doors that it opens.</summary>
    public Links<IOSewerDoor> hiddenCompartments = new();

    List<PuzzleFrameManager> puzzleFrameManagers => Node.GetAllBelow<PuzzleFrameManager>(includeInactive: true);

    /// <summary>
    /// Called by each picture that is finished. Two finished within the same second both call it, which must not shut the doors again.
    /// </summary>
    public void OpenHiddenThings()
    {
        if (!puzzleFrameManagers.TrueForAll(puzzle => puzzle.IsPuzzleCompleted)) return;
        foreach (var door in hiddenCompartments)
            if (door.currentState == 0) door.SetTap(true);
    }
}
