/*
 * Serves monsters from the shared Parts and a row for horns, which fairies lack because they take
 * only Parts. The base class finds a row by its key and shows all its choices as one page, without
 * those from packs.
 */
using Wuvi.Characters;

namespace Wuvi.Creator.Catalogue;

/// <summary>The catalogue for monsters, who are put together from parts of bodies.</summary>
public sealed class MonsterAssetManager : CharacterAssetManagerBase
{
    /// <summary>
    /// Parts may stand below this field because it is a property, computed when read. As a static
    /// field there it would still be null at this point, since static fields are set in the order
    /// they are written, and the spread would throw.
    /// </summary>
    static readonly Category[] categories = [.. Parts, new("Horn", typeof(HornAsset), "hornAssets", "hornPrefab")];

    /// <summary>The parts of bodies that there are to choose from; fairies are offered them, too.</summary>
    internal static Category[] Parts =>
    [
        new("MaleHair", typeof(HairAsset), "HairAssets", "hairPrefab"),
        new("Beard", typeof(BeardAsset), "beardAssets", "beardPrefab"),
        new("Mouth", typeof(MouthAsset), "mouthAssets", "mouthPrefab"),
        new("Nose", typeof(NoseAsset), "noseAssets", "nosePrefab"),
        new("Eyes", typeof(EyeAsset), "eyeAssets", "eyePrefab"),
        new("Eyebrows", typeof(EyebrowsAsset), "eyebrowsAssets", "eyebrowsPrefab"),
        new("HeadWear", typeof(HeadWearAsset), "headWearAssets", "headWearPrefab"),
        new("Eyewear", typeof(EyeWearAsset), "eyeWearAssets", "eyeWearPrefab"),
        new("Face", typeof(FaceAsset), "faceAssets", "facePrefab"),
        new("Hand", typeof(HandsAsset), "handAssets", "handPrefab"),
        new("Leg", typeof(LegAsset), "legAssets", "legPrefab"),
        new("UpperBody", typeof(UpperBodyAsset), "upperBodyAssets", "upperBodyPrefab"),
        new("Ear", typeof(EarAsset), "earAssets", "earPrefab"),
    ];

    protected override IReadOnlyList<Category> Categories => categories;
}
