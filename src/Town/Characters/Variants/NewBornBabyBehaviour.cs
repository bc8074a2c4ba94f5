/*
 * Sets up a newborn on the common infant base, with its kind, the things that take it, wearables
 * of its own type, and a record that also holds its place and turn.
 */
using Wuvi.Characters.Wearables;
using Wuvi.Characters.Wearables.Babies;

namespace Wuvi.Characters.Variants;

/// <summary>A newborn, who lies and kicks where others stand. It wears a suit, and perhaps a pacifier.</summary>
public sealed class NewBornBabyBehaviour : Infant
{
    public NewBornBabyBehaviour() => InPalleteScaleFactor = 1.25f;

    public NewBornBabyWearablesData babyWearablesData => (NewBornBabyWearablesData)wearablesData;

    protected override int Kind => ID.NEW_BORN_BABY_CHARACTER;

    protected override int[] Takers => [.. InfantTakers, ID.SWIMMINGPOOL, ID.BATHPOOL];

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        // The base comes first, since node may be null until it returns the record to fill.
        node = base.ToJSON(node);
        node["pos"] = new JsonArray(Position.X, Position.Y, Position.Z);
        node["rot"] = Json.Rotation(Node.Turn);
        // While the skin is as born the key is left out, so a reader must do without it.
        if (skinData.IsAsBorn) node.AsObject().Remove("skin");
        return node;
    }

    protected override WearablesData_Base MakeWearables() => new NewBornBabyWearablesData(this);
}
