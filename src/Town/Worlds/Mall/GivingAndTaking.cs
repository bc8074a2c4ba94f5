using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Mall;

/// <summary>What the third floor's machines do alike: they keep a coin, and lay into a tray what they give.</summary>
static class GivingAndTaking
{
    const string CoinGoesIn = "Arcade_insert coin in machine", OwedKey = "owed";
    const float MostCovered = 0.3f, AboveTray = 0.05f;

    /// <summary>Something else has not used it up a moment ago.</summary>
    public static bool IsThere(this IObject thing) => thing is not IOSimple { IsAway: true };

    /// <summary>It is spent at once, and only seen to slide past the first place to the second.</summary>
    public static void TakeCoin(this IObject machine, IObject coin, Node placePos, Node Tarpos)
    {
        coin.BecomePicture();
        machine.GetISystem()!.Audio.PlayOneShot(CoinGoesIn);
        coin.SetParent(machine);
        coin.ToggleAllColliders(false);
        coin.Position = placePos.Position;
        var slide = LerpFunction.GetSlideFunction();
        slide.OnFinish += spent => spent.Node.Destroy();
        coin.MoveTo(Tarpos.Position, slide);
    }

    /// <summary>
    /// A new thing at that place, which lies over a tray. There it finds room beside the others, or they make room for it.
    /// </summary>
    public static IObject GiveInto(this IEntity machine, Node place, Template gift, Node? from = null)
    {
        var tray = place.GetAbove<MachineTray>()!;
        var earlier = tray.Node.HeldObjects();
        var thing = machine.ProduceFresh(gift, (from ?? place).Position);
        float x = thing.Beside(tray, place.Position.X, earlier);
        thing.Position = thing.PositionAfterSettingBottom(Math.Max(thing.Bottom, tray.Top + AboveTray)).SetX(x);
        foreach (var other in earlier.Where(other => other is { IsDestroyed: false, IsSelected: false } && IsCoveredBy(thing, other)))
            machine.LetFallBefore(other);
        tray.OnHandleInteractee(thing);
        return thing;
    }

    /// <summary>
    /// What a machine that is left in the middle of its work has yet to give, by its place in the list of all that it gives.
    /// </summary>
    public static JsonNode WithOwed(this JsonNode? node, IEntity machine, IEnumerable<int> owed)
    {
        node = node.WithName(machine);
        node[OwedKey] = new JsonArray([.. owed.Select(which => (JsonNode)which)]);
        return node;
    }

    /// <summary>Lays what a machine still owes into its tray, at the next visit.</summary>
    public static void GiveOwed(this IEntity machine, JsonNode? node, Node place, IReadOnlyList<Template> gifts)
    {
        foreach (var item in node.Items(OwedKey))
            if (item is JsonValue value && value.TryGetValue(out int which) && which >= 0 && which < gifts.Count)
                machine.GiveInto(place, gifts[which]);
    }

    static bool IsCoveredBy(IObject thing, IObject other) =>
        Math.Min(thing.Right, other.Right) - Math.Max(thing.Left, other.Left) > MostCovered * Math.Min(thing.Width, other.Width);
}
