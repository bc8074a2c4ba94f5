namespace Wuvi.Core.Landings;

/// <summary>
/// Where on a board, in a basket or at a wall's foot a thing can stand so that a finger finds it again, and what stood there too. On the
/// floor <see cref="FreeFloor"/> knows that. To ask changes nothing.
/// </summary>
public static class FreePlace
{
    /// <summary>How far one goes in a row to cover a unit less of the others.</summary>
    const float WorthOfWidth = 10;

    /// <summary>Side by side, places are never nearer to each other than that, however small a thing has shrunk.</summary>
    const float Nearest = 0.1f;

    /// <summary>Its own x, or the nearest at which nothing is lost.</summary>
    public static float Along(this IObject thing, IEntity holder) =>
        Scenery.Still(thing, () => thing.RowOn(holder) is { } row ? row.XFor(thing, holder) : thing.Position.X);

    /// <summary>
    /// Whether it finds a place there at which nothing is lost but for a rim. Doors and other people are soon out of the way, and so is
    /// whoever makes room for it; but nobody climbs onto a table before the faces of those who sit at it. Baskets are there to be filled, and
    /// refuse nothing for that, nor does water for its toys and pets.
    /// </summary>
    /// <param name="place">None in a hand or a seat, which have one place.</param>
    public static bool FindsRoomOn(this IObject thing, IEntity holder, out Spot? place)
    {
        var (found, isFull) = Scenery.Still(thing, () =>
        {
            if (holder is IEMainGround floor) return (floor.PlaceFor(thing), false);
            if (thing.RowOn(holder) is not { } row) return ((Spot?)null, false);
            float x = row.XFor(thing, holder);
            return (row.SpotAt(x), holder is not IOContainer && row.IsFullAt(holder.NearestX(thing, x), Counts));
        });
        place = found;
        return !isFull;

        bool Counts(IObject other) => other.Parent == holder ? !holder.MakesRoom && (holder is not IWater || other.IsCharacter)
            : other is not IOAnimatedDoor && !holder.Node.IsWithin(other.Node)
                && (other.Node.GetAbove<IInhabitant>() == null || (!holder.MakesRoom && SitsThere(other)));

        bool SitsThere(IObject other) => thing is IInhabitant && other.Parent is IOChair seat && seat.PieceOf() == holder.PieceOf();
    }

    /// <summary>Its own x if it may stay; whoever has it there may still shift it a little from the edge.</summary>
    static float XFor(this Row row, IObject thing, IEntity holder)
    {
        float own = holder.NearestX(thing, thing.Position.X), best = row.Best(own).X;
        return best == own ? thing.Position.X : best;
    }

    /// <summary>
    /// Side by side with others, as in a rack or a machine's tray: the x nearest to the wished one at which it covers hardly anything of
    /// them, or as little as there is room for.
    /// </summary>
    /// <param name="wished">Left out, where it is.</param>
    /// <param name="others">Left out, all that the holder has.</param>
    /// <param name="places">How many there are, wherever it is let go; left out, as many as there is room for.</param>
    public static float Beside(
        this IObject thing, IEntity holder, float? wished = null, IEnumerable<IObject>? others = null, int? places = null)
    {
        var box = thing.FinalBox;
        float start = wished ?? thing.XWithin(holder.Left, holder.Right), first = holder.Left - box.Left, last = holder.Right - box.Right;
        var there = (others ?? holder.Node.HeldObjects()).Where(other => other != thing).Select(Neighbour.AtRest)
            .OrderBy(other => other.Left).ToList();
        int count = Math.Max(2, places ?? (int)(holder.Width / Math.Max(Nearest, box.Size.X)));
        // The places from end to end, and the middle of each gap that is too narrow.
        var gaps = there.Select(other => other.Right).Prepend(holder.Left).Zip(there.Select(other => other.Left).Append(holder.Right))
            .Where(gap => gap.Second - gap.First < box.Size.X).Select(gap => (gap.First + gap.Second) / 2 - box.Centre.X);
        var free = Enumerable.Range(0, count).Select(place => float.Lerp(first, last, place / (count - 1f))).Concat(gaps)
            .Select(x => Holding.Between(x, first, last));
        return (places == null ? free.Prepend(start) : free)
            .MinBy(x => WorthOfWidth * there.Sum(other => Covered(other, x)) + Math.Abs(x - start));

        float Covered(Bounds other, float x) => Math.Max(0, Math.Min(other.Right, x + box.Right) - Math.Max(other.Left, x + box.Left));
    }

    /// <summary>The place on that line, at the foot of a wall, a ramp or a machine, where it is seen and hides nobody.</summary>
    public static float Along(this IObject thing, IEntity place, Line line, float wished) =>
        thing.GetISystem()!.IsRestoring ? wished
            : Scenery.Still(thing, () => thing.RowOn(place, line).Best(place.NearestX(thing, wished)).X);

    /// <summary>Wherever it came down on that line, something would vanish.</summary>
    public static bool IsLostAlong(this IObject thing, IEntity place, Line line) => !thing.GetISystem()!.IsRestoring
        && Scenery.Still(thing, () => thing.RowOn(place, line) is var row
            && row.IsFullAt(row.Best(place.NearestX(thing, thing.Position.X)).X, _ => true));

    /// <summary>The row in which it would stand there; none in a hand or a seat, which have one place, nor while a room opens.</summary>
    static Row? RowOn(this IObject thing, IEntity holder) =>
        // What a machine makes for a drawer is in no room yet.
        thing.GetISystem() is { IsRestoring: false } && holder.LineFor(thing) is { } line ? thing.RowOn(holder, line) : null;

    static Row RowOn(this IObject thing, IEntity holder, Line line)
    {
        var box = thing.FinalBox.Transformed(Matrix3x2.CreateScale(line.Size));
        // What is put into a basket is behind its front, and looks out over that.
        var before = Scenery.Around(thing).Before(thing, line.Depth, BoxAt(holder.Left).Joined(BoxAt(holder.Right)), holder)
            .FindAll(screen => !line.Others.Contains(screen.Owner)
                && !(holder is IOContainer && (screen.Owner.Node.IsWithin(holder.Node) || holder.Node.IsWithin(screen.Owner.Node))));
        return new(line, before, wished => holder.NearestX(thing, wished));

        Bounds BoxAt(float x) => new(box.Min + line.PlaceAt(x), box.Max + line.PlaceAt(x));
    }
}
