namespace Wuvi.Core.Entities;

// Coming down: onto a height, with a bounce, or back where it started.
public abstract partial class IObject
{
    const float HighFall = 2;

    /// <summary>Comes down inside the scene, until its lower edge is at that height: with a bounce from high up, else sliding.</summary>
    /// <param name="x">Where it comes down; left out, straight below.</param>
    public void DropTo(float worldBottom, float zOrder, float? x = null)
    {
        var target = PositionAfterSettingBottom(worldBottom).SetZ(zOrder);
        target.X = x ?? target.X;
        target = OwnFloor.InRoom(this, target);
        if (Math.Abs(Position.Y - target.Y) > HighFall) StartMove(target, isLocal: false, FallFromAbove(target));
        else MoveTo(target);
    }

    public virtual Steps FallFromAbove(Vector3 target)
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

    void HitGround()
    {
        PlayGroundHitSound();
        Squash();
    }
}
