namespace Wuvi.Kit.Paths;

/// <summary>What a tool on a hose does: it stays near its post, and tilts for its work.</summary>
static class Leash
{
    /// <summary>The place itself, or the last one on its way that the hose still reaches.</summary>
    public static Vector3 Within(this Vector3 place, float radius, Vector2 post) =>
        new(post.Towards(place.AsVector2(), radius), place.Z);

    /// <summary>The hose is drawn just behind its tool, wherever that is.</summary>
    public static void KeepBehind(this Rope? hose, IObject tool) =>
        hose?.LocalZ = tool.Position.Z - hose.Node.Position.Z + Units.LayerDepth / 2;

    /// <summary>Tilts the thing, unless it is tilted so already or on its way there.</summary>
    public static void TiltTo(this IObject tool, ref float tilt, float degrees)
    {
        if (tilt != degrees) tool.LocalRotationLerped = tilt = degrees;
    }
}
