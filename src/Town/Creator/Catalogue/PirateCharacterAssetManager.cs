/*
 * Builds the pirates' table once from the human one, picked by key, and adds swords; the base
 * class then shows each category as a single page, without choices from packs.
 */
using Wuvi.Characters;

namespace Wuvi.Creator.Catalogue;

/// <summary>The catalogue for pirates: what humans are offered, without the rarer things to wear, and toy swords.</summary>
public sealed class PirateCharacterAssetManager : CharacterAssetManagerBase
{
    static readonly string[] served =
    [
        "MaleShirt", "FemaleShirt", "MalePant", "FemalePant", "Shoes", "MaleHair", "FemaleHair", "Beard", "Mouth", "Nose", "Eyes",
        "Eyebrows", "Eyewear", "HeadWear", "Skin",
    ];

    /// <summary>
    /// Pages and buttons can be built for these keys, but GetWearableCategoryItems answers them
    /// with an empty list.
    /// </summary>
    static readonly string[] withoutLookup =
    [
        "MaleTShirt", "MaleSweatShirt", "MaleSleevelessShirt", "MaleFormal", "FemaleTShirt", "FemaleSweatShirt", "FemaleSleevelessShirt",
        "FemaleCropTop", "FemaleFormal", "MaleShorts", "MaleCargoShorts", "FemaleShorts", "FemaleCargoShorts",
    ];

    /// <summary>
    /// Must stay below the two arrays of keys, which would otherwise still be null here. The "with"
    /// makes copies, so the human rows keep their own HasLookup.
    /// </summary>
    static readonly Category[] categories =
    [
        .. CharacterAssetManager.All.Where(category => served.Contains(category.Key)),
        .. CharacterAssetManager.All.Where(category => withoutLookup.Contains(category.Key))
            .Select(category => category with { HasLookup = false }),
        new("Sword", typeof(DraggableObjectAsset), "draggableAsset", "swordPrefab"),
    ];

    protected override IReadOnlyList<Category> Categories => categories;
}
