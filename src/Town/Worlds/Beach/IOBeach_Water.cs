namespace Wuvi.Worlds.Beach;

/// <summary>The stretch of the sea on which the jet boat may go.</summary>
public sealed class IOBeach_Water : IOTapTarget
{
    /// <summary>The stretch of the sea on which the boat may go.</summary>
    public Collider coll => MainCollider;
}
