/*
 * Feeds the inherited page building a fixed table that decides which categories react and which
 * clip follows a choice.
 */
namespace Wuvi.Creator;

/// <summary>Makes fairies. It only says how they are pleased; <see cref="InSceneCharacterCreator"/> has the machine.</summary>
public sealed class FairyCharacterCreator : AnimatedCharacterCreator
{
    /// <summary>
    /// In the base GetSelectedItemsList a category without a key yields no buttons to wire, so taps
    /// there dress nobody; a null leaves wearAnimation alone, so Eyes opened after Shoes still
    /// plays "Looking Shoes".
    /// </summary>
    static readonly Dictionary<string, string?> reactions = new()
    {
        ["MaleShirt"] = "Looking Shirt", ["FemaleShirt"] = "Looking Shirt", ["Drape"] = "Looking Shirt", ["Wings"] = "Looking Shirt",
        ["Cape"] = "Looking Shirt", ["MalePant"] = "Looking Pant", ["FemalePant"] = "Looking Pant", ["Shoes"] = "Looking Shoes",
        ["MaleHair"] = "Looking Hair", ["FemaleHair"] = "Looking Hair", ["Beard"] = "Looking Beard",
        ["Eyewear"] = null, ["HeadWear"] = null, ["NeckWear"] = null, ["Mouth"] = null, ["Nose"] = null, ["Face"] = null, ["Eyes"] = null,
        ["Ear"] = null, ["Eyebrows"] = null, ["Skin"] = null, ["HairColor"] = null,
    };

    protected override IReadOnlyDictionary<string, string?> Reactions => reactions;
}
