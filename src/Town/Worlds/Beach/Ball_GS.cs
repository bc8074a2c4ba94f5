using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Beach;

/// <summary>A ball for the shooter. Thrown by hand it bounces like any other.</summary>
public sealed class Ball_GS : IOBall
{
    const int FastestAside = 17, FastestUp = 9, FastestDown = -40;
    const float Falling = 0.2f;

    /// <summary>The one whose ball it is while it flies.</summary>
    public Link<BallShooter_Gs> ballShooter;

    /// <summary>Its way in a second.</summary>
    float maxX, maxY;

    /// <summary>Begins its flight.</summary>
    public void Move() => MoveAlong(Movement());

    public override void OnSelected()
    {
        LeaveShooter();
        base.OnSelected();
    }

    /// <summary>Up at an even speed, and down ever faster: a light ball in warm air.</summary>
    public Steps Movement()
    {
        var field = ballShooter.Value!.field.Bounds;
        (maxX, maxY) = (Stage.Random.Next(0, FastestAside + 1), FastestUp);
        while (Position.Y < field.Top) yield return Fly(1, field);
        do
        {
            maxY = Math.Max(maxY - 1, FastestDown);
            yield return Fly(Falling, field);
        }
        while (Bottom > field.Bottom);
        PlayGroundHitSound();
        Squash();
        LeaveShooter();
        OnReleased();
        if (Parent == null) OwnFloor.BringIntoSight(this);
    }

    Wait Fly(float share, Bounds field)
    {
        var next = Position.AsVector2() + new Vector2(maxX, maxY) * share * Stage.TickSeconds;
        if (next.X < field.Left || next.X > field.Right) maxX = -maxX;
        Position = new(Math.Clamp(next.X, field.Left, field.Right), next.Y, Position.Z);
        return Wait.Frame;
    }

    void LeaveShooter()
    {
        ballShooter.Value?.Shoot();
        ballShooter = default;
    }
}
