using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Liquids;

/// <summary>What vessels of all kinds do alike.</summary>
static class Pouring
{
    /// <summary>
    /// Leans a vessel's picture towards an angle by at most so many degrees. Its boxes stay upright, so whatever it pours into is still
    /// found. True once it is there.
    /// </summary>
    public static bool LeanTowards(this Node picture, float degrees, float most)
    {
        float way = degrees - picture.Flourish.Turn;
        picture.Flourish.Turn += Math.Clamp(way, -most, most);
        return Math.Abs(way) <= most;
    }

    /// <summary>Until when somebody who was just given the vessel drinks from it. Who comes back with it only holds it.</summary>
    public static double DrinkingEnds(this IObject vessel) => vessel.GetISystem()!.IsRestoring
        || vessel.characterAnimNameOnHandleByCharacter == "" ? 0 : vessel.Stage.Time + vessel.characterAnimDurationOnHandleByCharacter;

    /// <summary>Whether the hand that holds it has lifted it to the mouth.</summary>
    public static bool IsAtHoldersMouth(this IObject vessel) => vessel.Parent is CharacterHand { character: var holder }
        && holder.Node.First<CharacterMouth>() is { } mouth && mouth.MainCollider.Bounds.Overlaps(vessel.MainCollider.Bounds);

    /// <summary>The entities under a vessel's scan shape, the nearest first, and then those under the finger that carries it.</summary>
    public static IEnumerable<IEntity> EntitiesUnder(this IObject vessel, Collider scan)
    {
        List<Collider> hits = [];
        vessel.Stage.Colliders.Touching(scan, hits);
        if (vessel.HeldAt is { } finger) hits.AddRange(vessel.Stage.Colliders.At(finger, Layers.Layer_Interactable));
        return hits.Select(hit => vessel.GetISystem()!.GetIEntityByInstanceId(hit.InstanceId)).OfType<IEntity>()
            .Where(entity => !entity.Node.IsWithin(vessel.Node) && vessel.CanMeet(entity));
    }

    /// <summary>Lets a stream run, in that colour, or stops it.</summary>
    public static void Run(this Particles? stream, bool runs, Tint colour)
    {
        if (stream == null) return;
        stream.playing = runs;
        stream.tint = colour;
    }

    /// <summary>Writes how full a vessel is and the colour that it shows.</summary>
    public static JsonNode WithLiquid(this JsonNode? node, float level, Tint colour)
    {
        node ??= new JsonObject();
        node["fillValue"] = level;
        (node["R"], node["G"], node["B"]) = (colour.R, colour.G, colour.B);
        return node;
    }

    /// <summary>Reads that again; none when it was not written, or makes no sense.</summary>
    public static (float Level, Tint Colour)? Liquid(this JsonNode? node)
    {
        return node.Number("fillValue") is { } level ? (Math.Clamp(level, 0, 1), new(Part("R"), Part("G"), Part("B"), Part("A"))) : null;

        float Part(string key) => Math.Clamp(node.Number(key) ?? 1, 0, 1);
    }
}
