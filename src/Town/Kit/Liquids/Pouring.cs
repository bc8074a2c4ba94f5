using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Liquids;

/// <summary>What drinks are poured into: a glass, a cup, a flask.</summary>
public interface IVessel
{
    /// <summary>Nothing more goes in.</summary>
    bool IsFull { get; }
}

/// <summary>What vessels of all kinds do alike.</summary>
static class Pouring
{
    const float AboveDrink = 0.2f, FarthestGuided = 1.5f;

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

    /// <summary>
    /// Brings the neck of a leaning picture, where its stream begins, to that place. Without one it comes back. The vessel's whole picture
    /// may ride higher than the vessel, as with a mouse.
    /// </summary>
    public static void GuideNeck(this Node picture, Particles? stream, Vector2? place)
    {
        var move = picture.Flourish.Move * 0.8f;
        if (stream != null && place is { } goal)
        {
            var turned = Matrix3x2.CreateRotation(float.DegreesToRadians(picture.Flourish.Turn));
            var neck = picture.Position.AsVector2() + Vector2.Transform((stream.Node.Position - picture.Position).AsVector2(), turned);
            var ride = picture.Parent?.GetAbove<IObject>()?.Node.Flourish.Move ?? default;
            // What is carried on its side moves its picture along its own axes.
            var own = Matrix3x2.CreateRotation(-float.DegreesToRadians(picture.Turn));
            move = Vector2.Lerp(picture.Flourish.Move, Vector2.Transform(goal - neck - ride, own), 0.3f);
        }
        float way = move.Length();
        picture.Flourish.Move = way < Collider.Slack ? default : move * Math.Min(1, FarthestGuided / way);
    }

    /// <summary>Where a neck has to be so that its stream falls into that drink.</summary>
    public static Vector2 PlaceAbove(this SpriteRenderer drink) => new(drink.Bounds.Centre.X, drink.Bounds.Top + AboveDrink);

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

    /// <summary>
    /// The vessels that a neck can pour into: what can still be filled comes first, and of that the nearest. So a full cup beside the one
    /// that is meant stops nothing.
    /// </summary>
    public static IEnumerable<IEntity> EntitiesToFill(this IObject vessel, Collider neck) => vessel.EntitiesUnder(neck).Distinct()
        .OrderBy(entity => entity is IVessel { IsFull: true })
        .ThenBy(entity => Vector2.DistanceSquared(entity.MainCollider.Bounds.Centre, neck.Bounds.Centre));

    /// <summary>Lets a stream run down to the ground of that drink. Without one it stops.</summary>
    public static void RunInto(this Particles? stream, SpriteRenderer? drink, Tint colour)
    {
        if (stream == null) return;
        stream.playing = drink != null;
        stream.tint = colour;
        if (drink != null) stream.life = MathF.Sqrt(2 * (drink.Bounds.Size.Y + AboveDrink) / stream.gravity);
    }

    /// <summary>Writes how full a vessel is and the colour that it shows.</summary>
    public static JsonNode WithLiquid(this JsonNode? node, float level, Tint colour)
    {
        node ??= new JsonObject();
        node["fillValue"] = level;
        (node["R"], node["G"], node["B"]) = (colour.R, colour.G, colour.B);
        return node;
    }

    /// <summary>A saved colour; none for one that nobody could see, which older towns have made of bread.</summary>
    public static Tint? ParseLiquid(string? saved) => Tint.Parse(saved ?? "") is { A: > 0 } colour ? colour : null;

    /// <summary>How full a vessel was and its colour; none when that was not written, or makes no sense.</summary>
    public static (float Level, Tint Colour)? Liquid(this JsonNode? node)
    {
        return node.Number("fillValue") is { } level ? (Math.Clamp(level, 0, 1), new(Part("R"), Part("G"), Part("B"), Part("A"))) : null;

        float Part(string key) => Math.Clamp(node.Number(key) ?? 1, 0, 1);
    }
}
