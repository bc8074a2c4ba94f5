/*
 * Gives the base creator a table from part category to reaction name, and hands a twin what the
 * model's first hand holds.
 */
using Wuvi.Characters;

namespace Wuvi.Creator;

/// <summary>Makes pirates. The model may hold a toy sword, and each twin gets one of its own.</summary>
public sealed class PirateInSceneCharacterCreator : AnimatedCharacterCreator
{
    static readonly Dictionary<string, string?> reactions = new()
    {
        ["MaleShirt"] = "Looking Shirt", ["FemaleShirt"] = "Looking Shirt", ["Drape"] = "Looking Shirt", ["Sword"] = "Looking Shirt",
        ["MalePant"] = "Looking Pant", ["FemalePant"] = "Looking Pant", ["Shoes"] = "Looking Shoes",
        ["MaleHair"] = "Looking Hair", ["FemaleHair"] = "Looking Hair", ["Beard"] = "Looking Beard",
        ["Eyewear"] = null, ["HeadWear"] = null, ["Mouth"] = null, ["Nose"] = null, ["Eyes"] = null, ["Eyebrows"] = null, ["Skin"] = null,
        ["HairColor"] = null,
    };

    protected override IReadOnlyDictionary<string, string?> Reactions => reactions;

    /// <summary>
    /// Only the first hand on either side counts. A twin without hands is skipped, while a model
    /// that is missing or empty-handed makes SaveData get null.
    /// </summary>
    protected override void Equip(CharacterBehaviour twin) =>
        twin.Hands.FirstOrDefault()?.SaveData(character.Value?.Hands.FirstOrDefault()?.Child);
}
