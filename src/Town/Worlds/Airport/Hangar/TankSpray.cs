using Wuvi.Kit.Panels;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>
/// A spray with a tank, which runs dry and is filled again at its tap. It hangs on its hook: it needs a <see cref="LoosePart"/>.
/// </summary>
public abstract class TankSpray(int kind) : HoverTool(kind, ID.AIRPLANE, ID.CHARACTER_HAND), IKeepsItsState
{
    const float SecondsPerStep = 5, StepHeight = 0.5f, Eagerness = 3, NearlyThere = 0.01f;

    /// <summary>The water in it, which sinks from the second mark to the third.</summary>
    [Own] public Node waterTransform = null!, starts = null!, end = null!;

    /// <summary>Shown while it is being filled.</summary>
    [Own] public Node waterFill = null!;

    TimedTask? moving;
    float sprayed;
    bool hasSaidNo;

    /// <summary>Nothing comes out any more.</summary>
    public bool IsDry => Level < end.LocalPosition.Y - Collider.Slack;

    public bool IsFull => Level >= starts.LocalPosition.Y - Collider.Slack;

    protected override bool CanBegin => !IsDry;

    /// <summary>What else rises and sinks with the water.</summary>
    protected virtual Node? AlsoMoves => null;

    float Level => waterTransform.LocalPosition.Y;

    bool IsMovingLevel => moving is { IsRunning: true };

    /// <summary>Where it hangs: its level is saved as a place in the room, and counts wherever the child has carried it.</summary>
    Vector3 Hook => Get<LoosePart>() is { HomeParent: { } rail } part ? rail.ToWorld(part.Home) : default;

    public override void Init()
    {
        base.Init();
        waterFill.Show(false);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!isHovering || IsDry) return;
        sprayed += Stage.TickSeconds;
        if (sprayed < SecondsPerStep || IsMovingLevel) return;
        sprayed = 0;
        moving = Run(MoveLevel(-StepHeight));
    }

    public override void OnSelected()
    {
        hasSaidNo = false;
        base.OnSelected();
    }

    /// <summary>An empty one says so, once each time that it is carried, and does nothing.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!base.OnHoverEnter(interactor)) return false;
        if (isHovering && IsDry && !hasSaidNo)
        {
            hasSaidNo = true;
            Node.SayNo();
        }
        return true;
    }

    /// <summary>It has room for one step more, and is not being filled right now.</summary>
    public bool CanRefill => !IsMovingLevel && !IsFull;

    /// <summary>For its tap: one step more, unless it is full or still being filled.</summary>
    public void Refill()
    {
        if (CanRefill) moving = Run(MoveLevel(StepHeight));
    }

    [Saved("WaterPos")]
    Vector3 WaterInRoom
    {
        get => Hook + waterTransform.LocalPosition;
        set => SetLevel(value.Y - Hook.Y);
    }

    protected override bool WorksOn(IObject thing) => thing is IOAirplane;

    Steps MoveLevel(float way)
    {
        float from = Level, goal = from + way;
        if (way > 0) waterFill.Show(true);
        try
        {
            while (Math.Abs(goal - Level) > NearlyThere)
            {
                yield return Wait.Frame;
                SetLevel(float.Lerp(Level, goal, Eagerness * Stage.TickSeconds));
            }
        }
        finally
        {
            SetLevel(goal);
            waterFill.Show(false);
        }
    }

    /// <summary>The lowest is one step below the mark at which it is dry.</summary>
    void SetLevel(float height)
    {
        float way = Math.Clamp(height, end.LocalPosition.Y - StepHeight, starts.LocalPosition.Y) - Level;
        waterTransform.LocalPosition += new Vector3(0, way, 0);
        AlsoMoves?.LocalPosition += new Vector3(0, way, 0);
    }
}
