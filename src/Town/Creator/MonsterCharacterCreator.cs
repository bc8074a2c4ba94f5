namespace Wuvi.Creator;

/// <summary>Makes monsters from parts.</summary>
public sealed class MonsterCharacterCreator : AnimatedCharacterCreator
{
    static readonly Dictionary<string, string?> reactions = new()
    {
        ["MaleHair"] = "Looking Hair", ["Beard"] = "Looking Beard",
        ["Eyewear"] = null, ["HeadWear"] = null, ["Mouth"] = null, ["Nose"] = null, ["Eyes"] = null, ["Eyebrows"] = null,
        ["Face"] = null, ["Hand"] = null, ["Leg"] = null, ["UpperBody"] = null, ["Horn"] = null, ["Ear"] = null,
    };

    protected override IReadOnlyDictionary<string, string?> Reactions => reactions;

    /// <summary>All parts have the colour of the fur, so it can be chosen with each of them.</summary>
    protected override string ColouredIn(string category) =>
        category is "Face" or "Hand" or "Leg" or "UpperBody" or "Ear" ? "Skin" : base.ColouredIn(category);
}
