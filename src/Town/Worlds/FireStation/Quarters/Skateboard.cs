using Wuvi.Characters;
using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>
/// A skateboard that rolls on a little when it is let go on the floor, with whoever stands on it, and when somebody has jumped onto it.
/// </summary>
public sealed class Skateboard : IOSkateBoard
{
    const float StepPerSecond = 0.3f, SecondsToTrick = 0.3f, SecondsOfTrick = 1;

    /// <summary>How far it rolls on.</summary>
    [Span] public float way = 1;

    /// <summary>Clips of which its rider plays one on the way. With any, it rolls back before it leaves the view.</summary>
    public List<string> tricks = [];

    public override void OnReleased()
    {
        bool isLetGo = HeldAt != null;
        base.OnReleased();
        if (isLetGo && Parent == null) Run(RollOn());
    }

    /// <summary>A tap on the rider is a little jump, and so sets it going as well.</summary>
    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        if (thing.HeldAt != null && Parent == null) Run(RollOn());
    }

    Steps RollOn()
    {
        yield return Wait.Until(() => !IsMoving);
        var ground = OwnFloor;
        if (IsSelected || Parent != null || Bottom > ground.Top + Collider.Slack) yield break;
        var goal = Position + way * Vector3.UnitX;
        bool leavesView = goal.X + FinalBox.Right > iSystem.CameraPosition.X + iSystem.cameraSize.X / 2 - IEMainGround.HandleCorner;
        if (leavesView && tricks.Count > 0) goal.X = Position.X - way;
        goal.X = Math.Min(goal.X, ground.RightLimitFor(this, goal) - FinalBox.Right);
        MoveTo(goal, new LerpFunction(tricks.Count > 0 ? Easing.EaseOutQuad : Easing.Linear, StepPerSecond * Stage.TickSeconds));
        if (tricks.Count > 0) yield return Wait.Seconds(SecondsToTrick);
        if (tricks.Count > 0 && IsMoving && Rider is CharacterBehaviour { IsMoving: false } rider)
            rider.SetCharacterAnimation(tricks.GetRandomElement(), SecondsOfTrick);
        yield return Wait.Until(() => !IsMoving);
        // It may have rolled behind a car.
        if (!IsSelected && Parent == null) ground.BringIntoSight(this);
    }
}
