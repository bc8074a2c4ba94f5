namespace Wuvi.Worlds.Mall.FirstFloor;

static class SettingOut
{
    /// <summary>
    /// What a machine has made comes down at that node. On a shelf it finds a free place, and before a full one it lands on the floor.
    /// </summary>
    public static void SetOut(this Node place, IObject thing)
    {
        if (place.Get<IEGroundSurface>() is { } shelf)
        {
            var others = place.HeldObjects();
            if (others.Sum(other => other.Width) + thing.Width > shelf.Width)
            {
                shelf.LetFallBefore(thing);
                return;
            }
            thing.Position = thing.PositionAfterSettingBottom(shelf.Top + 0.1f).SetX(thing.Beside(shelf));
        }
        thing.OnReleased();
        thing.Squash(-3);
    }
}
