/*
 * Holds the table of categories for humans and cuts the choices of each into pages of at most
 * nine. A caller sets startIndex and then has a page built: the base class gathers the catalogue's
 * own choices and those from Packs into a list that it keeps, and hands that list to PageOf.
 * PageOf corrects startIndex and records totalAssets, from which CharacterCreator then decides
 * which page buttons to show.
 */
using Wuvi.Characters;

namespace Wuvi.Creator.Catalogue;

/// <summary>The catalogue for humans. It takes in packs, and is turned over page by page.</summary>
public sealed class CharacterAssetManager : CharacterAssetManagerBase
{
    public const int PageSize = 9;

    /// <summary>
    /// A lookup takes the first row whose key matches exactly, case included, so a second row with
    /// the same key would not be reached. The pirates pick their rows from here by key, so a
    /// renamed key drops out of their catalogue without an error.
    /// </summary>
    internal static readonly Category[] All =
    [
        new("MaleShirt", typeof(ShirtAsset), "maleShirtAssets", "shirtPrefab"),
        new("MaleTShirt", typeof(ShirtAsset), "maleTShirtAssets", "shirtPrefab"),
        new("MaleSweatShirt", typeof(ShirtAsset), "maleSweatShirtAssets", "shirtPrefab"),
        new("MaleSleevelessShirt", typeof(ShirtAsset), "maleSleevelessShirtAssets", "shirtPrefab"),
        new("MaleFormal", typeof(ShirtAsset), "maleFormalAssets", "shirtPrefab"),
        new("FemaleShirt", typeof(ShirtAsset), "femaleShirtAssets", "shirtPrefab"),
        new("FemaleTShirt", typeof(ShirtAsset), "femaleTShirtAssets", "shirtPrefab", HasLookup: false),
        new("FemaleSweatShirt", typeof(ShirtAsset), "femaleSweatShirtAssets", "shirtPrefab", HasLookup: false),
        new("FemaleSleevelessShirt", typeof(ShirtAsset), "femaleSleevelessShirtAssets", "shirtPrefab", HasLookup: false),
        new("FemaleCropTop", typeof(ShirtAsset), "femaleCropTopAssets", "shirtPrefab", HasLookup: false),
        new("FemaleFormal", typeof(ShirtAsset), "femaleFormalAssets", "shirtPrefab", HasLookup: false),
        new("MalePant", typeof(PantAsset), "malePantAssets", "pantPrefab"),
        new("MaleShorts", typeof(PantAsset), "maleShortAssets", "pantPrefab"),
        new("MaleCargoShorts", typeof(PantAsset), "maleCargoShortAssets", "pantPrefab"),
        new("FemalePant", typeof(PantAsset), "femalePantAssets", "pantPrefab"),
        new("FemaleShorts", typeof(PantAsset), "femaleShortAssets", "pantPrefab", HasLookup: false),
        new("FemaleCargoShorts", typeof(PantAsset), "femaleCargoShortAssets", "pantPrefab", HasLookup: false),
        new("Shoes", typeof(FootWearAsset), "shoesAssets", "shoesPrefab"),
        new("MaleHair", typeof(HairAsset), "maleHairAssets", "hairPrefab"),
        new("FemaleHair", typeof(HairAsset), "femaleHairAssets", "hairPrefab"),
        new("Beard", typeof(BeardAsset), "beardAssets", "beardPrefab"),
        new("Tattoo", typeof(TattooAsset), "tattooAssets", "tattooPrefab"),
        new("Mouth", typeof(MouthAsset), "mouthAssets", "mouthPrefab"),
        new("Nose", typeof(NoseAsset), "noseAssets", "nosePrefab"),
        new("Eyes", typeof(EyeAsset), "eyeAssets", "eyePrefab"),
        new("Eyebrows", typeof(EyebrowsAsset), "eyebrowsAssets", "eyebrowsPrefab"),
        new("EyeWear", typeof(EyeWearAsset), "eyeWearAssets", "eyeWearPrefab"),
        // The machines in the rooms spell it so.
        new("Eyewear", typeof(EyeWearAsset), "eyeWearAssets", "eyeWearPrefab"),
        new("MaskWear", typeof(EyeWearAsset), "maskWearAssets", "eyeWearPrefab"),
        new("Goggles", typeof(EyeWearAsset), "goggleAssets", "eyeWearPrefab"),
        new("HeadWear", typeof(HeadWearAsset), "headWearAssets", "headWearPrefab"),
        new("Caps", typeof(HeadWearAsset), "capAssets", "headWearPrefab"),
        new("Crowns", typeof(HeadWearAsset), "crownAssets", "headWearPrefab"),
        new("Hats", typeof(HeadWearAsset), "hatAssets", "headWearPrefab"),
        new("NeckWear", typeof(NeckWearAsset), "neckWearAssets", "neckWearPrefab"),
        new("Cape", typeof(CapeAsset), "capeAssets", "capePrefab"),
        new("Drape", typeof(DrapeAsset), "drapeAssets", "drapePrefab"),
        new("Skin", typeof(SkinColorAsset), "skinColorAssets", "skinPrefab"),
        new("HairColor", typeof(HairColorAsset), "hairColorAssets", "hairColorPrefab"),
        new("BeardColor", typeof(HairColorAsset), "beardColorAssets", "hairColorPrefab"),
    ];

    /// <summary>The picture behind the open sub-category, and that behind the others.</summary>
    public Sprite? selectedSubCategory, unselectedSubCategory;

    /// <summary>The place in its list of the first choice on the page.</summary>
    public int startIndex { get; set; }

    /// <summary>How many choices the category of the last page has, and how many of them are on that page.</summary>
    public int totalAssets { get; private set; }

    public int count { get; private set; }

    protected override IReadOnlyList<Category> Categories => All;

    /// <summary>
    /// False sorts before true, so the pack named by newPack leads, and the others keep their order
    /// because OrderBy is stable. WorkingList keeps the result, so a later change of newPack shows
    /// only after Init.
    /// </summary>
    protected override IEnumerable<WearableAssetPack> Packs => wearablePacks.OrderBy(pack => pack.productName != newPack);

    protected override List<WearableAsset> PageOf(List<WearableAsset> all)
    {
        totalAssets = all.Count;
        // Steps past either end are caught here: with 20 choices, -9 becomes 0 and 27 becomes 20.
        // The upper bound is the total itself, so that an empty category gives 0 and no exception.
        startIndex = Math.Clamp(startIndex, 0, totalAssets);
        // With 20 choices and startIndex 18, two are left, so count is 2; at startIndex 20 it is 0
        // and the page is empty.
        count = Math.Min(PageSize, totalAssets - startIndex);
        // GetRange makes a new list, so the one that WorkingList keeps stays whole.
        return all.GetRange(startIndex, count);
    }
}
