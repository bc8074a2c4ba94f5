namespace Wuvi.Core.Entities;

// Its size and its turn, at once or gliding. There is one scaling and one turning at a time: a new one stops the old.
public abstract partial class IObject
{
    /// <summary>Progress a second of a change of size.</summary>
    public const float scalingLerpSpeed = 5;

    const float AlmostNothing = 0.01f;

    protected TimedTask? localScaleTask, localRotationTask;

    Vector2 scaleTarget;
    float turnTarget;

    public Vector2 LocalScale
    {
        get => Node.LocalScale;
        set
        {
            localScaleTask?.Stop();
            Node.LocalScale = value;
        }
    }

    /// <summary>How large it is in this room while nothing has shrunk it.</summary>
    public virtual Vector2 OwnSize => Vector2.One;

    /// <summary>The smaller it is, the nearer it stands among other things.</summary>
    internal virtual Vector2 SizeAmongOthers => MainCollider.shape.Size;

    public Vector2 LocalScaleLerped
    {
        get => LocalScale;
        set
        {
            var from = LocalScale = LocalScale;
            scaleTarget = value;
            if (from == value) return;
            localScaleTask = Glide(scalingLerpSpeed, progress =>
            {
                var size = Vector2.Lerp(from, value, progress);
                // Half way to its mirror image it would have hardly any width, and whoever lets it go just then would see nothing of it.
                Node.LocalScale = Math.Abs(size.X) < AlmostNothing && progress < 1 ? value * AlmostNothing : size;
            });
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

    /// <summary>The height of its lower edge, as it will be when it has stopped growing or turning.</summary>
    public float FinalFoot => Position.Y + FinalBox.Bottom;

    /// <summary>Its box around its own place, at the size that it is growing or shrinking to, and as it is turning.</summary>
    public Bounds FinalBox
    {
        get
        {
            if (localRotationTask is { IsRunning: true }) return MainCollider.shape.Bounds.Transformed(FinalForm);
            return MainCollider.Bounds.Transformed(Matrix3x2.CreateTranslation(-Position.AsVector2()) * Matrix3x2.CreateScale(Growth));
        }
    }

    /// <summary>From its own space to around its place, at that size and turned as it will be.</summary>
    internal Matrix3x2 FinalForm => localRotationTask is { IsRunning: true }
        ? Matrix3x2.CreateScale(Node.Scale * Growth) * Matrix3x2.CreateRotation(float.DegreesToRadians(turnTarget))
        : Node.World with { Translation = default } * Matrix3x2.CreateScale(Growth);

    /// <summary>What it is growing or shrinking to, or has.</summary>
    public Vector2 FinalScale => localScaleTask is { IsRunning: true } ? scaleTarget : LocalScale;

    /// <summary>By how much its size is yet going to change.</summary>
    Vector2 Growth => LocalScale.X * LocalScale.Y != 0 ? FinalScale / LocalScale : Vector2.One;

    /// <summary>
    /// What is growing or shrinking goes on to the same size, though the new holder may be mirrored. What is only touched keeps its depth.
    /// </summary>
    protected override void HangUnder(Node holder)
    {
        var (size, before) = (FinalScale, Node.Parent!.Scale);
        base.HangUnder(holder);
        // A tap does not bring it before its neighbours, for it might hide them.
        if (IsOnlyTouched && stoodBehind.Value is { } next && next.Node.Parent == holder) Node.MoveBefore(next.Node);
        if (localScaleTask is { IsRunning: true } && holder.Scale is { X: not 0, Y: not 0 } now && now != before)
            LocalScaleLerped = size * before / now;
    }

    TimedTask? Glide(float progressPerSecond, Action<float> apply) =>
        RunOrSkip(Tween(progressPerSecond * Stage.TickSeconds, apply, firstStep: 1), () => apply(1));
}
