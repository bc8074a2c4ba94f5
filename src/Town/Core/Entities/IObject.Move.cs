namespace Wuvi.Core.Entities;

// Timed moves. There is one at a time: a new one stops the old.
public abstract partial class IObject
{
    /// <summary>Progress a second of a plain move or turn.</summary>
    public const float LerpSpeed = 5;

    protected TimedTask? moveTask;

    Vector2? goal;
    bool isGoalLocal;

    public TimedTask? MoveTask => IsMoving ? moveTask : null;

    public bool IsMoving => moveTask is { IsRunning: true };

    /// <summary>The middle of its box, or while it falls or glides, where that will be.</summary>
    public Vector2 MiddleAtRest => IsMoving && goal != null ? PlaceAtRest.AsVector2() + FinalBox.Centre : MainCollider.Bounds.Centre;

    /// <summary>Where it is, or else where its move ends.</summary>
    internal Vector3 PlaceAtRest => !IsMoving || goal is not { } place ? Position
        : isGoalLocal ? Node.Parent!.ToWorld(new(place, LocalPosition.Z)) : new(place, Position.Z);

    /// <summary>It moves to a place, and not along with a ride.</summary>
    internal bool KnowsItsWay => IsMoving && goal != null;

    /// <summary>How far it still goes, by itself and with whatever bears it.</summary>
    internal Vector2 WayToGo => (PlaceAtRest - Position).AsVector2() + (Node.Parent?.GetAbove<IObject>()?.WayToGo ?? default);

    /// <summary>A scene waits for it, for a moment, before it is written.</summary>
    public virtual bool IsAtRest => !IsMoving && localScaleTask is not { IsRunning: true } && localRotationTask is not { IsRunning: true };

    /// <summary>Takes the depth at once and goes to the place; without a function, straight there in 0.2 s.</summary>
    public void MoveTo(Vector3 target, LerpFunction? lerpFunction = null, bool isLocal = false) =>
        StartMove(target, isLocal, Move(target.AsVector2(), lerpFunction ?? LerpFunction.GetSlideFunction(), isLocal));

    /// <summary>Makes a holder's own steps its move, which the next move or a finger stops.</summary>
    public void MoveAlong(Steps steps)
    {
        moveTask?.Stop();
        (moveTask, goal) = (Run(steps), null);
    }

    /// <summary>Calls <paramref name="apply"/> once a tick, with a progress from 0 to 1.</summary>
    public static Steps Tween(float step, Action<float> apply, int firstStep = 0)
    {
        for (int steps = firstStep; ; steps++)
        {
            float progress = LerpFunction.Progress(steps, step);
            apply(progress);
            if (progress == 1) yield break;
            yield return Wait.Frame;
        }
    }

    void StartMove(Vector3 target, bool isLocal, Steps move)
    {
        moveTask?.Stop();
        if (isLocal) Node.LocalPosition = LocalPosition.SetZ(target.Z);
        else Node.Position = Position.SetZ(target.Z);
        (goal, isGoalLocal) = (target.AsVector2(), isLocal);
        moveTask = RunOrSkip(move, () => PlaceAt(target.AsVector2(), isLocal));
    }

    /// <summary>
    /// What is hidden, now or on its way, is at its end at once: a cupboard shut on a bouncing apple must not keep it in the air.
    /// </summary>
    TimedTask? RunOrSkip(Steps steps, Action skipToEnd)
    {
        if (Node.ActiveInTree) return Run(Watched());
        skipToEnd();
        return null;

        Steps Watched()
        {
            // Whoever has taken and hidden it at its arrival has also given it its place.
            bool hasArrived = false;
            try
            {
                while (steps.MoveNext()) yield return steps.Current;
                hasArrived = true;
            }
            finally
            {
                steps.Dispose();
                if (!hasArrived && !Node.ActiveInTree) skipToEnd();
            }
        }
    }

    Steps Move(Vector2 target, LerpFunction how, bool isLocal)
    {
        var (start, holder) = ((isLocal ? LocalPosition : Position).AsVector2(), Node.Parent);
        bool owesSound = how.playGroundHitSound;
        for (int steps = 0; ; steps++)
        {
            // Whoever has taken it out of there meanwhile has also placed it.
            if (isLocal && Node.Parent != holder) yield break;
            float progress = LerpFunction.Progress(steps, how.step);
            PlaceAt(start.Lerp(target, progress, how.function), isLocal);
            if (owesSound && progress > Easing.FirstImpact)
            {
                owesSound = false;
                HitGround();
            }
            else if (progress == 1) break;
            yield return how.wait;
        }
        moveTask = null;
        how.OnFinish?.Invoke(this);
    }
}
