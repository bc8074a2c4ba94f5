namespace Wuvi.Worlds.Clinic;

/// <summary>
/// The lamp above the bed. It can be pulled about as far as it reaches, and stays where it is let go. Its arm has two equal pieces and
/// bends by itself. It needs a <see cref="Kit.Panels.LoosePart"/>.
/// </summary>
public sealed class IOCheckUPLight : IObject
{
    const float Depth = -5;

    /// <summary>What holds it, also while it is pulled about.</summary>
    public Node? lightParent => AsLoosePart?.HomeParent;

    /// <summary>How far it reaches.</summary>
    [Own] public Collider restictCollid = null!;

    /// <summary>The pieces of the arm, each drawn to the right of its joint.</summary>
    [Own] public Node upperArm = null!, lowerArm = null!;

    /// <summary>The length of each piece of the arm.</summary>
    [Span] public float armLength;

    public override void Init()
    {
        id = ID.CHECKUPLIGHT;
        onReleaseFilter.Reset();
        // Before the patient, and within its reach.
        Position = Position;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        BendArm(upperArm.Position.AsVector2(), Position.AsVector2());
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(restictCollid.Bounds.Nearest(position).SetZ(Depth));

    /// <summary>It never leaves its arm.</summary>
    public override void OnSelected()
    {
        moveTask?.Stop();
        PlayPickSound();
    }

    public override void OnReleased() { }

    void BendArm(Vector2 shoulder, Vector2 hand)
    {
        var way = hand - shoulder;
        float bend = MathF.Acos(Math.Min(1, way.Length() / (2 * armLength))), turn = MathF.Atan2(way.Y, way.X);
        var elbow = shoulder + armLength * new Vector2(MathF.Cos(turn - bend), MathF.Sin(turn - bend));
        upperArm.LocalTurn = float.RadiansToDegrees(turn - bend);
        lowerArm.LocalTurn = float.RadiansToDegrees(turn + bend);
        lowerArm.Position = new(elbow, lowerArm.Position.Z);
    }
}
