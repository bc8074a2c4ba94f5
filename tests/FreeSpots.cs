namespace Wuvi.Tests;

/// <summary>Puts a thing down where it is in nobody's way, wherever the furniture stands today.</summary>
static class FreeSpots
{
    /// <summary>How far a finger stays away from the view's sides, where the room would go along.</summary>
    const float FromSides = 3;

    /// <summary>How much lies free on either side.</summary>
    const float Elbow = 0.15f;

    /// <summary>It is put so far aside, at least, that whoever forgets the new place is found out.</summary>
    const float LeastWay = 2.5f;

    const float Step = 0.25f;

    /// <summary>Where its foot may stand, as parts of the way from the floor's front to the wall.</summary>
    static readonly float[] Rows = [0.08f, 0.3f, 0.55f];

    /// <summary>
    /// Lets go above the floor in view, at the nearest spot where nothing takes the thing and nobody stands in the way, but not where it
    /// was. It fails when the thing does not lie on the floor afterwards.
    /// </summary>
    public static Playtime ToAFreeSpot(this Carrying carrying)
    {
        var (thing, room) = (carrying.Thing, carrying.Thing.GetISystem()!);
        var (floor, size) = (room.FloorAt(room.CameraPosition.Y), Vector2.Max(thing.FinalBox.Size, thing.MainCollider.Bounds.Size));
        var others = room.Node.GetAllBelow<IEntity>()
            .Where(other => other is not (IEMainGround or IEWall) && other.MainCollider.IsLive && !other.Node.IsWithin(thing.Node))
            .Select(other => (Box: other.MainCollider.Bounds, Trouble: TroubleWith(other))).ToList();
        float reach = room.cameraSize.X / 2 - FromSides;
        var spots = from row in Rows
                    from step in Enumerable.Range(0, (int)(2 * reach / Step) + 1)
                    select new Vector2(room.CameraPosition.X - reach + step * Step, float.Lerp(floor.bottomLimit, floor.Top, row));
        var place = SceneLayout.ToDrawing(spots.Where(spot => WayTo(spot) > LeastWay).OrderBy(WayTo).MinBy(TroubleAt));
        var town = carrying.To(place.X, place.Y);
        return thing.Parent == null && thing.Bottom < floor.Top + Collider.Slack
            ? town
            : throw new PlayException($"no spot in view is free for {thing.Name}: at {place.X:0}, {place.Y:0} it {thing.LastLanding}");

        float WayTo(Vector2 spot) => Math.Abs(spot.X - thing.Position.X);

        // Whoever is tall can hardly help standing before the furniture at the wall.
        float TroubleWith(IEntity other) => thing.CanBeGivenTo(other) ? 10_000 : other.Bottom < floor.Top - Collider.Slack ? 100 : 1;

        // What stands before it counts as well: that would catch it, or hide it.
        float TroubleAt(Vector2 foot)
        {
            float side = size.X / 2 + Elbow;
            var wanted = new Bounds(new(foot.X - side, floor.bottomLimit), new(foot.X + side, foot.Y + size.Y));
            return others.Where(other => other.Box.Overlaps(wanted)).Sum(other => other.Trouble);
        }
    }
}
