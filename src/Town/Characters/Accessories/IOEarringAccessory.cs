namespace Wuvi.Characters.Accessories;

/// <summary>A pair of earrings: one thing, whose two layers part for the two ears.</summary>
public sealed class IOEarringAccessory : IOAccessory
{
    const float SlideSpeed = 7;

    /// <summary>The two rings, each with its pivot where it goes through the ear.</summary>
    [Own] public Node leftRing = null!, rightRing = null!;

    /// <summary>How far from its own pivot each ring lies while they are a pair.</summary>
    [Span] public float idleDistance = 0.15f;

    /// <summary>On somebody a finger may take it by the other ring, too.</summary>
    [Own] Collider otherTouch = null!;

    TimedTask? slide;

    public override int HandlerKind => ID.EARRING_ACCESSORY_HANDLER;

    protected override int Kind => ID.EARRING_ACCESSORY;

    public override void OnRegistered()
    {
        base.OnRegistered();
        rightRing.FetchComponentInChild("Touch", out otherTouch);
        (otherTouch.layer, otherTouch.reach) = (TouchCollider.layer, TouchCollider.reach);
        otherTouch.shape = Shape.Box(rightRing.Get<SpriteRenderer>()!.sprite!.Bounds);
        iSystem.RegisterTouchCollider(otherTouch, this);
    }

    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        iSystem.UnRegisterTouchCollider(otherTouch);
    }

    /// <summary>Behind a shut door neither ring can be had.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        otherTouch.Enabled = TouchCollider.Enabled;
    }

    /// <summary>The pair hangs from the finger, whichever ring that has taken.</summary>
    public override void OnSelected()
    {
        base.OnSelected();
        if (!FinalBox.Contains(-offset)) offset = -FinalBox.Centre;
    }

    public void SlideTo(Node leftEar, Node rightEar, bool atOnce)
    {
        Hang(leftRing, leftEar);
        Hang(rightRing, rightEar);
        if (atOnce) leftRing.LocalPosition = rightRing.LocalPosition = default;
        else slide = Run(Slide());
    }

    public void ResetPosition()
    {
        slide?.Stop();
        Hang(leftRing, Node);
        Hang(rightRing, Node);
        (leftRing.LocalPosition, rightRing.LocalPosition) = (-Vector3.UnitX * idleDistance, Vector3.UnitX * idleDistance);
    }

    protected override void ShowWorn(bool isWorn)
    {
        if (!isWorn) ResetPosition();
    }

    static void Hang(Node ring, Node parent)
    {
        ring.SetParent(parent);
        (ring.LocalPosition, ring.LocalTurn, ring.LocalScale) = (ring.LocalPosition.SetZ(0), 0, Vector2.One);
    }

    Steps Slide()
    {
        var (left, right) = (leftRing.LocalPosition, rightRing.LocalPosition);
        try
        {
            yield return Wait.For(Tween(
                SlideSpeed * Stage.TickSeconds,
                way => (leftRing.LocalPosition, rightRing.LocalPosition) = (left * (1 - way), right * (1 - way))));
        }
        finally
        {
            leftRing.LocalPosition = rightRing.LocalPosition = default;
        }
    }
}
