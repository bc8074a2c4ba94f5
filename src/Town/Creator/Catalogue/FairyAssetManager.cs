/*
 * Serves fairies from one fixed table, which the base class searches by key; each category is a
 * single page, and packs add nothing to it.
 */
using Wuvi.Characters;

namespace Wuvi.Creator.Catalogue;

/// <summary>The catalogue for fairies: parts of bodies, wings above all, and clothes.</summary>
public sealed class FairyAssetManager : CharacterAssetManagerBase
{
    /// <summary>
    /// The keys for shirts and trousers are the human ones, but their lists are "shirtAssets" and
    /// "pantAssets"; Check reports "maleShirtAssets" here as a mistake.
    /// </summary>
    static readonly Category[] categories =
    [
        .. MonsterAssetManager.Parts,
        new("Wings", typeof(WingAsset), "wingAssets", "wingsPrefab"),
        new("MaleShirt", typeof(ShirtAsset), "shirtAssets", "shirtPrefab"),
        new("MalePant", typeof(PantAsset), "pantAssets", "pantPrefab"),
        new("Shoes", typeof(FootWearAsset), "shoesAssets", "shoesPrefab"),
        new("NeckWear", typeof(NeckWearAsset), "neckWearAssets", "neckWearPrefab"),
        new("Drape", typeof(DrapeAsset), "drapeAssets", "drapePrefab"),
        new("Cape", typeof(CapeAsset), "capeAssets", "capePrefab"),
        new("Skin", typeof(SkinColorAsset), "skinColorAssets", "skinPrefab"),
    ];

    protected override IReadOnlyList<Category> Categories => categories;
}
