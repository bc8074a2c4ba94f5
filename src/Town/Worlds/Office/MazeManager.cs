using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Office;

/// <summary>A sheet with mazes on a desk. A solved one opens the locker.</summary>
public sealed class MazeManager : IMazeBoard
{
    protected override Steps Reward()
    {
        OpenHiddenCompartment();
        yield return Wait.Until(() => secretDoor.Value is not { CurrentState: 0 });
    }
}
