namespace Wuvi.Core.Entities;

// Places and timed moves. There is one move, one scaling and one turning at a time: a new one stops the old.
public abstract partial class IObject
{
    /// <summary>Progress a second of a plain move or turn.</summary>
    public const float LerpSpeed = 5;

    /// <summary>Progress a second of a change of size.</summary>
    public const float scalingLerpSpeed = 5;

    const float HighFall = 2, LowestUnderBanner = -20;

    protected Vector2 dragVector;
    protected float _offsetForTopObjects;
    protected TimedTask? moveTask, localScaleTask, localRotationTask;

    Vector2 scaleTarget;
    float turnTarget, distanceCount;

    public TimedTask? MoveTask => IsMoving ? moveTask : null;

    public bool IsMoving => moveTask is { IsRunning: true };

    public bool IsAtRest => !IsMoving && localScaleTask is not { IsRunning: true } && localRotationTask is not { IsRunning: true };

    /// <summary>Writing it counts as moving: limits, hovering and bubbles follow. Writing <see cref="LocalPosition"/> does not.</summary>
    public Vector3 Position
    {
        get => Node.Position;
        set => Node.Position = OnPositionUpdate(value);
    }

    public Vector3 LocalPosition
    {
        get => Node.LocalPosition;
        set => Node.LocalPosition = value;
    }

    public Vector2 LocalScale
    {
        get => Node.LocalScale;
        set
        {
            localScaleTask?.Stop();
            Node.LocalScale = value;
        }
    }

    public Vector2 LocalScaleLerped
    {
        get => LocalScale;
        set
        {
            var from = LocalScale = LocalScale;
            scaleTarget = value;
            if (from != value) localScaleTask = Glide(scalingLerpSpeed, progress => Node.LocalScale = Vector2.Lerp(from, value, progress));
        }
    }

    /// <summary>Degrees against the clock.</summary>
    public float LocalRotation
    {
        get => Node.LocalTurn;
        set
        {
            localRotationTask?.Stop();
            Node.LocalTurn = value;
        }
    }

    public float LocalRotationLerped
    {
        get => LocalRotation;
        set
        {
            float from = LocalRotation = LocalRotation, way = float.Ieee754Remainder(value - from, 360);
            turnTarget = value;
            if (way != 0) localRotationTask = Glide(LerpSpeed, progress => Node.LocalTurn = value - way * (1 - progress));
        }
    }

    /// <summary>Its box around its own place, at the size that it is growing or shrinking to, and upright if it is turning so.</summary>
    public Bounds FinalBox
    {
        get
        {
            var growth = localScaleTask is { IsRunning: true } && LocalScale.X * LocalScale.Y != 0 ? scaleTarget / LocalScale : Vector2.One;
            if (localRotationTask is { IsRunning: true } && turnTarget == 0)
                return MainCollider.shape.Bounds.Transformed(Matrix3x2.CreateScale(Node.Scale * growth));
            return MainCollider.Bounds.Transformed(Matrix3x2.CreateTranslation(-Position.AsVector2()) * Matrix3x2.CreateScale(growth));
        }
    }

    public override Vector3 PositionAfterSettingBottom(float bottomInWorld) => Position.SetY(bottomInWorld - FinalBox.Bottom);

    public virtual Vector3 OnPositionUpdate(Vector3 position)
    {
        if (iSystem != null && AdsHandler.Instance.BannerHeight > 0)
        {
            float limit = PositionAfterSettingTop(iSystem.scrollingListner.Top - AdsHandler.Instance.BannerHeight + _offsetForTopObjects).Y;
            position.Y = Math.Min(Math.Max(position.Y, LowestUnderBanner), limit);
        }
        OnMoved((position - Position).AsVector2());
        return position;
    }

    public virtual void OnMoved(Vector2 moveVector)
    {
        if (isStatic) return;
        dragVector = moveVector;
        if (iSystem is { IsUnderwaterScene: true } && (distanceCount -= moveVector.LengthSquared()) < 0)
        {
            distanceCount = Stage.RandomBetween(0.5f, 1.5f);
            iSystem.SpawnBubble(Position);
        }
        if (IsSelected && !isInsideWater) ChooseHover();
    }

    /// <summary>Takes the depth at once and goes to the place; without a function, straight there in 0.2 s.</summary>
    public void MoveTo(Vector3 target, LerpFunction? lerpFunction = null, bool isLocal = false) =>
        StartMove(target, isLocal, Move(target.AsVector2(), lerpFunction ?? LerpFunction.GetSlideFunction(), isLocal));

    /// <summary>Makes a holder's own steps its move, which the next move or a finger stops.</summary>
    public void MoveAlong(Steps steps)
    {
        moveTask?.Stop();
        moveTask = Run(steps);
    }

    /// <summary>Comes down inside the scene, until its lower edge is at that height: with a bounce from high up, else sliding.</summary>
    /// <param name="x">Where it comes down; left out, straight below.</param>
    public void DropTo(float worldBottom, float zOrder, float? x = null)
    {
        var target = PositionAfterSettingBottom(worldBottom).SetZ(zOrder);
        target.X = x ?? target.X;
        var (ground, box) = (iSystem.mainGround, FinalBox);
        target.X = Holding.Between(target.X, ground.leftLimit - box.Left, ground.RightLimitFor(this, target) - box.Right);
        if (Math.Abs(Position.Y - target.Y) > HighFall) StartMove(target, isLocal: false, FallFromAbove(target));
        else MoveTo(target);
    }

    public Steps FallFromAbove(Vector3 target)
    {
        var start = Position;
        bool hasHit = false;
        return Tween(0.04f, value =>
        {
            if (value > 0.5f && !hasHit) HitGround();
            hasHit = value > 0.5f;
            float x = value < 0.5f ? EaseOutSingleBounce(start.X, target.X, value) : target.X;
            Position = new(x, EaseOutSingleBounce(start.Y, target.Y, value), target.Z);
        });
    }

    /// <summary>Arrives at half time, springs back by one unit and arrives again.</summary>
    public static float EaseOutSingleBounce(float start, float end, float value)
    {
        if (value < 0.5f) return Easing.EaseInQuad(start, end, 2 * value);
        float back = value < 0.75f ? Easing.EaseOutQuad(0, 1, 4 * (value - 0.5f)) : Easing.EaseInQuad(1, 0, 4 * (value - 0.75f));
        return end > start ? end - back : end + back;
    }

    /// <summary>Vanishes, and after the time drops where it started.</summary>
    public virtual Steps ResetPosition(float timeToWait)
    {
        if (isStatic)
        {
            yield return Wait.Frame;
            yield break;
        }
        moveTask?.Stop();
        try
        {
            Node.Visible = TouchCollider.Enabled = MainCollider.Enabled = false;
            Position = StartPosition;
            yield return Wait.Seconds(timeToWait);
        }
        finally
        {
            Node.Visible = TouchCollider.Enabled = MainCollider.Enabled = true;
        }
        SetParent(null);
        OnReleased();
    }

    /// <summary>For kinds that carry others: how much higher than itself the pile on it is.</summary>
    public virtual Steps CalculateOffsetForObjectsOnTop()
    {
        while (SceneBuilder.Instance.IsSceneLoading) yield return Wait.Frame;
        var carried = new Links<IEntity>(Node.GetAllBelow<IEntity>());
        yield return Wait.Seconds(1.5f);
        var pile = carried.Select(entity => entity.MainCollider).Where(MainCollider.IsOverlapping)
            .Aggregate(Bounds.Around(Position.AsVector2(), default), (range, box) => range.Joined(box.Bounds));
        _offsetForTopObjects = pile.Size.Y == 0 ? 0 : Math.Abs(pile.Size.Y - MainCollider.shape.Size.Y);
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
        moveTask = RunOrSkip(move, () => PlaceAt(target.AsVector2(), isLocal));
    }

    TimedTask? Glide(float progressPerSecond, Action<float> apply) =>
        RunOrSkip(Tween(progressPerSecond * Stage.TickSeconds, apply, firstStep: 1), () => apply(1));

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
        var start = (isLocal ? LocalPosition : Position).AsVector2();
        bool owesSound = how.playGroundHitSound;
        for (int steps = 0; ; steps++)
        {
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

    /// <summary>Leaves the depth alone: a holder may change it while the object is on its way.</summary>
    void PlaceAt(Vector2 place, bool isLocal)
    {
        if (isLocal) LocalPosition = new(place, LocalPosition.Z);
        else Position = new(place, Position.Z);
    }

    void HitGround()
    {
        PlayGroundHitSound();
        Squash();
    }
}
