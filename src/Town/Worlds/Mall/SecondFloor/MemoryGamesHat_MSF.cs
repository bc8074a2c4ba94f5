using Wuvi.Characters.Wearables.Heads;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>One of the hats. It can be worn, and comes back to the table from anywhere else.</summary>
public sealed class MemoryGamesHat_MSF : HeadWear
{
    const int LiftSteps = 20;
    const float LiftSpeed = 5, SecondsUp = 0.7f, InFront = -0.5f;

    [Own] MemoryGame_MSF? memoryGame_;
    float depth;

    /// <summary>Its ball can be seen.</summary>
    public bool IsUp { get; private set; }

    public bool IsInRow => Get<LoosePart>()!.IsHome && !IsSelected && !IsWorn;

    public override void Init()
    {
        base.Init();
        (memoryGame_, depth) = (Node.GetAbove<MemoryGame_MSF>(), LocalPosition.Z);
    }

    /// <summary>While the ball hides, it cannot be carried off: to lift it is to choose it.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        isStatic = IsInRow && memoryGame_ is { IsGuessing: true };
        return base.OnPointerDown(point, pointerId);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        if (isStatic && memoryGame_!.IsGuessing) memoryGame_.Guess(this);
        isStatic = false;
        return this;
    }

    /// <summary>With no game on, a tap begins one.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsWorn && memoryGame_ is { IsShuffling: false, IsGuessing: false } && !IsUp) memoryGame_.Guess(this);
        return true;
    }

    /// <summary>In a hand or on a head it always answers.</summary>
    public void LetTouch(bool isTouchable) => TouchCollider.Enabled = isTouchable || !IsInRow;

    /// <summary>To another place in the row, which is its home from now on.</summary>
    public void GoTo(Vector3 place, float speed, bool isInFront)
    {
        Get<LoosePart>()!.Home = place.SetZ(depth);
        LocalPosition = LocalPosition.SetZ(depth + (isInFront ? InFront : 0));
        MoveAlong(Gliding._LocalPosLerp(Node, place, speed));
    }

    /// <summary>Goes up for a moment, and comes down again.</summary>
    public Steps MoveUP()
    {
        IsUp = true;
        try
        {
            for (int step = 1; step <= LiftSteps; step++) yield return Lift(step);
            yield return Wait.Seconds(SecondsUp);
            yield return Wait.For(MoveDown());
        }
        finally
        {
            (Node.Flourish.Move.Y, IsUp) = (0, false);
        }
    }

    Steps MoveDown()
    {
        for (int step = LiftSteps - 1; step >= 0; step--) yield return Lift(step);
    }

    Wait Lift(int steps)
    {
        Node.Flourish.Move.Y = steps * LiftSpeed * Stage.TickSeconds;
        return Wait.Frame;
    }
}
