/*
 * Leaves flight to PlayArea_Ball and tests the ball's middle, not its edge.
 */
namespace Wuvi.Worlds.Playground;

/// <summary>Scores in the goal.</summary>
public sealed class PlayArea_Football : PlayArea_Ball
{
    protected override bool HasScored() => playArea.goalCollider?.Contains(Middle) == true;
}
