namespace Wuvi.Worlds.FireStation.Quarters.Hose;

/// <summary>
/// A flame in a picture of a fire. It shrinks to half its size each time that it is watered for a moment, and three times put it out.
/// </summary>
public sealed class FireParticle : IOTapTarget
{
    const float SmallestFlame = 0.25f;

    float size = 1;

    public bool IsOut => size < SmallestFlame;

    public override void Init()
    {
        (id, isStatic) = (ID.FIRE_INSTANCE, true);
    }

    /// <summary>A finger does not help, but the hose shows that it would.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-4);
        Node.GetAbove<FireControlScene>()?.Node.GetBelow<WaterPipe>()?.Beckon();
        return true;
    }

    public void ExtinguishFire()
    {
        size /= 2;
        LocalScaleLerped = new(IsOut ? 0 : size);
    }
}
