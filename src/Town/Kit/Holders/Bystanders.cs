namespace Wuvi.Kit.Holders;

/// <summary>People and animals who want to join in, and may not.</summary>
static class Bystanders
{
    const float Gap = 0.1f;

    /// <summary>A person or animal is let go on it, and not before it: a child expects that they may join in.</summary>
    public static bool WantsToJoinIn(this IObject thing, IEntity furniture) =>
        thing is IInhabitant && !thing.ReachesBelow(furniture.Bottom);

    /// <summary>
    /// If somebody is in there, whoever does not get in comes down beside it, on the nearer side of those in view: before it a horse would
    /// hide the water and all who bathe. False leaves everything as it is.
    /// </summary>
    public static bool LetFallBeside(this IEntity furniture, IObject thing)
    {
        if (thing is not IInhabitant || !furniture.Node.HeldObjects().Exists(other => other is IInhabitant)) return false;
        var (x, picture) = (thing.Position.X, SpriteRenderer.InkBelow(thing.Node) ?? thing.MainCollider.Bounds);
        float left = furniture.Left - Gap - (picture.Right - x), right = furniture.Right + Gap + (x - picture.Left);
        float foot = Math.Min(furniture.Bottom, furniture.OwnFloor.Top);
        var room = furniture.GetISystem()!;
        bool IsInView(float side) => Math.Abs(side - room.CameraPosition.X) + picture.Size.X / 2 < room.cameraSize.X / 2;
        furniture.OwnFloor.LetFall(thing, new[] { left, right }.OrderByDescending(IsInView).ThenBy(side => Math.Abs(side - x))
            .Select(side => new Vector2(side, foot)));
        return true;
    }
}
