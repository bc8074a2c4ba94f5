namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>Something that is worn at the end of a tube, and belongs to the stand or machine that the tube comes from.</summary>
public interface ITethered
{
    Tether? Tether { get; }
}

/// <summary>What the things on tubes do alike, though a band and a mask have different bases.</summary>
static class Tethered
{
    public static Vector3 WithinReach<T>(this T thing, Vector3 position) where T : Wearable, ITethered =>
        thing is { IsSelected: true, Tether: { } tube } ? tube.Clamp(position) : position;

    /// <summary>Its stand or machine has been put away, or is gone: it goes along.</summary>
    public static void LoseTether<T>(this T thing) where T : Wearable, ITethered
    {
        if (thing.Tether is { } tube) tube.SendHome();
        else
        {
            thing.SetParent(null);
            thing.DestroySceneObject();
        }
    }
}
