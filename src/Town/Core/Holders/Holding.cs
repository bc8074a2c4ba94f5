namespace Wuvi.Core.Holders;

/// <summary>What all holders do alike.</summary>
public static class Holding
{
    const int BulkOfChild = 2, MostBulk = 20;
    const float WidestHolder = 100;
    const string PlaceInHolder = "localPosition";

    /// <summary>The movable things directly under a node, also while the node is hidden, the newest last.</summary>
    public static List<IObject> HeldObjects(this Node slot) =>
        [.. slot.Children.Where(child => child.ActiveSelf).Select(child => child.Get<IObject>()).OfType<IObject>()
            .Where(thing => thing.Parent != null)];

    /// <summary>Whether a finger there is on something that has been put into a compartment, and is not shut away.</summary>
    public static bool HasThingAt(this Node compartment, Vector2 point) => compartment.GetAllBelow<IObject>()
        .Any(thing => thing.Node != compartment && thing is { IsLoose: true, TouchCollider.IsLive: true } && thing.IsOverlapPoint(point));

    /// <summary>Whether both the pointer and what it carries are on a door: what only passes before it is not meant for it.</summary>
    public static bool IsHeldAgainst(this IObject thing, IObject door) => thing is not IInhabitant && thing.HeldAt is { } pointer
        && door.IsOverlapPoint(pointer) && door.IsOverlapPoint(thing.InteracteeCollider.Bounds.Centre)
        && thing.Bottom > door.OwnFloor.Top;

    /// <summary>Whether the child puts somebody into a machine, and not only before it: the feet are off the floor, or nearly.</summary>
    public static bool IsBeingPutInto(this IObject somebody, IObject machine) => somebody is { HeldAt: not null } and IInhabitant
        && machine.MainCollider.Bounds.Contains(somebody.InteracteeCollider.Bounds.Centre)
        && somebody.Bottom > machine.OwnFloor.Top - 0.5f;

    /// <summary>Whether a child puts the thing on it or into it, and not on the floor before it. People only pass by.</summary>
    public static bool IsOfferedFromAbove(this IEntity box, IObject thing) =>
        thing is { HeldAt: not null } and not IInhabitant && !thing.ReachesBelow(box.Bottom);

    /// <summary>Puts the newest thing at <paramref name="localZ"/> and each older one a hair behind it.</summary>
    public static void SpreadHeldObjects(this Node slot, float localZ) => Spread(slot.HeldObjects(), localZ);

    /// <summary>Puts the smallest thing at <paramref name="localZ"/>, before all others, for it cannot hide a larger one.</summary>
    public static void SpreadSmallestFirst(this Node slot, float localZ) => Spread([.. slot.HeldObjects().OrderByDescending(Bulk)], localZ);

    /// <summary>How much nearer than its wall a thing hangs: the smaller, the nearer, for it cannot hide a larger one.</summary>
    public static float DepthOnWall(this IObject thing) => (MostBulk - BulkAlone(thing)) * DepthStep.Size;

    /// <summary>
    /// Three more for each time that its box is four times as large, with whoever sits on it, up to the size of a child. Of about the same
    /// size, the newer one is before the older.
    /// </summary>
    public static int Bulk(this IObject thing) =>
        Math.Min(BulkOfChild, thing.Node.GetAllBelow<IInhabitant>().OfType<IObject>().Append(thing).Max(BulkAlone));

    static int BulkAlone(IObject one)
    {
        var size = one.SizeAmongOthers;
        return (int)MathF.Round(1.5f * MathF.Log2(size.X * size.Y));
    }

    public static void Spread(List<IObject> farthestFirst, float localZ)
    {
        foreach (var (place, thing) in farthestFirst.Index())
            thing.LocalPosition = thing.LocalPosition.SetZ(localZ + (farthestFirst.Count - 1 - place) * DepthStep.Size);
    }

    /// <summary>The x nearest to its own at which it lies between two edges, or sticks out by no more than a part of its width.</summary>
    /// <param name="wished">The nearest to that one instead.</param>
    public static float XWithin(this IObject thing, float left, float right, float overhang = 0, float? wished = null)
    {
        var box = thing.FinalBox;
        return Between(wished ?? thing.Position.X, left - box.Left - box.Size.X * overhang, right - box.Right + box.Size.X * overhang);
    }

    /// <summary>The nearest value within the limits, or their middle when they cross, as they do for a thing that is too wide.</summary>
    public static float Between(float value, float least, float most) => least > most ? (least + most) / 2 : Math.Clamp(value, least, most);

    /// <summary>From the sizes as drawn, so that things in a holder that is itself shrunk are shrunk with it.</summary>
    public static Vector2 ScaleToFit(this IObject thing, IEntity holder)
    {
        var excess = thing.InteracteeCollider.shape.Size / holder.MainCollider.shape.Size;
        return new(1 / Math.Max(1, Math.Max(excess.X, excess.Y)));
    }

    /// <summary>Goes to a place in its holder's own space, upright and at its true size there.</summary>
    public static void GlideOnto(this IObject thing, Vector3 place, bool atOnce)
    {
        thing.LocalRotation = 0;
        if (atOnce) (thing.LocalPosition, thing.LocalScale) = (place, thing.OwnSize);
        else
        {
            thing.LocalScaleLerped = thing.OwnSize;
            thing.MoveTo(place, isLocal: true);
        }
    }

    /// <summary>Whoever has been wheeled into a vehicle has left the scene's list, and must not get out unsaved.</summary>
    public static void LetOutOfVehicle(this IEntity seat, IObject leaver)
    {
        if (seat.Parent is IWheeled and IEntity { Parent: IVehicle }) (leaver as IInhabitant)?.StayInScene();
    }

    /// <summary>
    /// The saved forms of a holder's things, without those that the palette keeps. On a body each has its place in the holder too:
    /// a place in the room means nothing for one who is tilted, swollen or small in the drawer while it is written.
    /// </summary>
    /// <param name="placesToo">They have it on any holder: for one that may be somewhere else when it comes back.</param>
    public static JsonArray ToItems(this IEnumerable<IObject> things, bool placesToo = false) =>
    [
        .. things.Where(thing => !thing.IsSavedByPalette && thing.AsLoosePart == null).Select(thing =>
        {
            var item = thing.ToJSONSafely();
            if (placesToo || thing.Node.GetAbove<IInhabitant>() != null) item?[PlaceInHolder] = Json.Vector(thing.LocalPosition);
            return item;
        }).OfType<JsonNode>(),
    ];

    /// <summary>Makes a saved thing again, at its place in the slot, and lets <paramref name="putBack"/> take it from there.</summary>
    public static IObject? RestoreItem(this IEntity holder, JsonNode item, Node slot, Action<IObject> putBack) =>
        holder.GetISystem()!.RestoreHeld(item, thing =>
        {
            if (item.Vector(PlaceInHolder) is { } place && place.Length() < WidestHolder) thing.Node.Position = slot.ToWorld(place);
            putBack(thing);
        });

    /// <summary>The saved form of a part that keeps something of its own: by its name the furniture finds it again.</summary>
    public static JsonNode WithName(this JsonNode? node, IEntity part)
    {
        node ??= new JsonObject();
        node["name"] = part.Name;
        return node;
    }

    /// <summary>The saved form of a holder of things: its name, and them as "children".</summary>
    /// <param name="slot">They are directly under this node; left out, under the holder's own.</param>
    /// <param name="placesToo">As in <see cref="ToItems"/>.</param>
    public static JsonNode WithChildren(this JsonNode? node, IEntity holder, Node? slot = null, bool placesToo = false)
    {
        node = node.WithName(holder);
        node["children"] = (slot ?? holder.Node).HeldObjects().ToItems(placesToo);
        return node;
    }

    /// <summary>Makes the saved "children" again, each as <see cref="RestoreItem"/> does, and tells of those that it cannot.</summary>
    public static void RestoreChildren(this IEntity holder, JsonNode? node, Action<IObject> putBack)
    {
        foreach (var item in node.Items("children"))
            if (holder.RestoreItem(item, holder.Node, putBack) == null) Log.Warning($"{item.Text("guid")} Not Found");
    }

    /// <summary>The saved form of a holder of one thing: its own keys, and that thing as "child".</summary>
    public static JsonNode? WithChild(this JsonNode? node, IObject? child)
    {
        if (child is { IsSavedByPalette: false, AsLoosePart: null }) (node ??= new JsonObject())["child"] = child.ToJSONSafely();
        return node;
    }

    /// <summary>Makes the saved "child" again and hands it to the holder as if it had been dropped there.</summary>
    public static void RestoreChild(this IEntity holder, JsonNode? node)
    {
        if (node.Entry("child") is { } item) holder.GetISystem()!.RestoreHeld(item, _ => { })?.OnHandleInteractor(holder);
    }

    /// <summary>The entities among a thing's own parts, hidden ones too. Asked before the thing holds anything.</summary>
    public static IEnumerable<IEntity> EntityParts(this Node node) => node.Children.SelectMany(child => child.Get<IEntity>() switch
    {
        null => child.EntityParts(),
        { SavesItsParts: true } part => [part],
        var part => child.EntityParts().Prepend(part),
    });
}
