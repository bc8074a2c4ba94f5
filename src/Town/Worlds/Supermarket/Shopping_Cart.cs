using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Supermarket;

/// <summary>
/// The cart of the catching game, a <see cref="LoosePart"/>. A press anywhere on the panel brings it below the finger. It only rolls
/// sideways, and back when it is let go.
/// </summary>
public sealed class Shopping_Cart : IOSimple
{
    /// <summary>How far it rolls to either side.</summary>
    const float Reach = 5;

    const float LeapSeconds = 0.45f, BelowAwning = 1;

    /// <summary>Where the first row of the catch lies in it.</summary>
    [Own] public Node cartslot = null!;

    /// <summary>How far a bomb has thrown it up.</summary>
    float lift;

    /// <summary>Let go by the finger.</summary>
    public event Action? Released;

    /// <summary>A bomb has fallen into it.</summary>
    public bool IsBlownUp { get; private set; }

    Vector3 Home => AsLoosePart!.HomeParent!.ToWorld(Get<LoosePart>()!.Home);

    /// <summary>Nothing behind the panel may take it.</summary>
    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
    }

    /// <summary>Only what is well inside counts.</summary>
    public bool Catches(Node item)
    {
        var (box, middle) = (MainCollider.Bounds, SpriteRenderer.InkBelow(item)?.Centre ?? item.Position.AsVector2());
        return middle.X > box.Left && middle.X < box.Right && middle.Y > box.Bottom && middle.Y < box.Top;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        offset.X = 0;
        return this;
    }

    /// <summary>A finger that was down before the panel had come had only the room. It need not press again.</summary>
    public void TakeWaitingFinger()
    {
        if (iSystem.iInputSystem?.LastPointerEvent is not { status: not TouchStatus.Up } waiting
            || waiting.iObject.Value is not IOScrollingObject room) return;
        int finger = waiting.eventData.Id;
        var point = iSystem.iInputSystem.GetCurrentWorldPosition(finger) ?? waiting.startWorldPos;
        room.OnPointerUp(point, finger);
        waiting.iObject = OnPointerDown(point, finger);
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        var home = Home;
        return base.OnPositionUpdate(new(Math.Clamp(position.X, home.X - Reach, home.X + Reach), home.Y + lift, home.Z));
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        Released?.Invoke();
        return this;
    }

    /// <summary>The bomb is in it, and bursts: up it goes, to where the goods come from.</summary>
    public void BlowUp(IOBomb bomb, float height)
    {
        bomb.SetParent(this, cartslot);
        bomb.LocalPosition = new(0, 0, -0.03f);
        bomb.AfterBombEffect();
        IsBlownUp = true;
        Run(Leap(height - BelowAwning - Top));
    }

    /// <summary>Ready for the next game.</summary>
    public void Recover()
    {
        (IsBlownUp, lift) = (false, 0);
        foreach (var bomb in Node.GetAllBelow<IOBomb>(includeInactive: true)) bomb.Node.Destroy();
        Get<LoosePart>()!.GoHome();
    }

    Steps Leap(float way) => Tween(Stage.TickSeconds / LeapSeconds, progress =>
    {
        lift = way * Easing.EaseOutCubic(0, 1, progress);
        Position = Position;
    });
}
