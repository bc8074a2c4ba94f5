namespace Wuvi.Worlds.Mall;

static class SettingOut
{
    const int Places = 7;

    /// <summary>What a machine has made comes down at that node. If it is a shelf, then where it covers nothing else.</summary>
    public static void SetOut(this Node place, IObject thing)
    {
        if (place.Get<IEGroundSurface>() is { } shelf)
            thing.Position = thing.PositionAfterSettingBottom(shelf.Top + 0.1f).SetX(thing.FreeX(shelf, thing.Position.X, place.HeldObjects(), Places));
        thing.OnReleased();
        thing.Squash(-3);
    }
}
