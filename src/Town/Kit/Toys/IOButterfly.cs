namespace Wuvi.Kit.Toys;

/// <summary>A butterfly: it heads the way it is led, and stays in the air wherever it is let go.</summary>
public sealed class IOButterfly : IOSimple
{
    const float Righting = 0.1f, Following = 0.2f, LeastStep = 0.01f, LeastTilt = 0.05f;

    /// <summary>The depth at which it hovers: before all that stands on the floor.</summary>
    public float origZ = -30;

    float tiltRotation;

    public override void Init()
    {
        base.Init();
        id = ID.BUTTERFLY;
        onReleaseFilter.Reset();
        // Like a picture it never falls, and has no shadow under its feet.
        isWallMount = true;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsSelected && dragVector.Length() > LeastStep) tiltRotation = float.RadiansToDegrees(MathF.Atan2(-dragVector.X, dragVector.Y));
        if (tiltRotation == 0 && LocalRotation == 0) return;
        tiltRotation *= 1 - Righting;
        LocalRotation = float.Ieee754Remainder(LocalRotation + Following * float.Ieee754Remainder(tiltRotation - LocalRotation, 360), 360);
        if (Math.Abs(tiltRotation) + Math.Abs(LocalRotation) < LeastTilt) LocalRotation = tiltRotation = 0;
    }

    /// <summary>Let go outside the picture or behind a button it flies back in, or no finger would reach it again.</summary>
    public override void OnReleased()
    {
        Position = Position.SetZ(origZ);
        float lowest = OwnFloor.bottomLimit - FinalBox.Bottom, highest = OwnFloor.CeilingFor(this) - FinalBox.Top;
        var inside = OwnFloor.InRoom(this, Position.SetY(Math.Clamp(Position.Y, lowest, highest)));
        if (inside != Position) MoveTo(inside);
    }
}
