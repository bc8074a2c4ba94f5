/*
 * Declares choices through their constructor parameters, which WearableAsset reads by reflection
 * to build a choice, show it on a button and save it. GUIDs made from a drawing or template are
 * passed by position, so in such a record each parameter needs a Shown attribute, and there must
 * be just one public constructor. The property's name is also the key in saved data unless Key
 * says otherwise, so after a rename the old entry is no longer found and reads as an empty GUID.
 * Colours have no such pieces and override saving and showing instead.
 */
namespace Wuvi.Characters;

// The 25 kinds of choices. Each GUID says which layer of a drawing it names, and which image of a button shows it.

public sealed record ShirtAsset(
    [Shown("shirt")] string shirtGuid,
    [Shown("RLHand")] string rightLowerHandGuid = "",
    [Shown("RUHand")] string rightUpperHandGuid = "",
    [Shown("LLHand")] string leftLowerHandGuid = "",
    [Shown("LUHand")] string leftUpperHandGuid = "",
    [Shown("RSBlade")] string rightShoulderBladeGuid = "",
    [Shown("LSBlade")] string leftShoulderBladeGuid = "",
    [Shown("folded", Key = "")] string foldedGuid = "") : WearableAsset;

/// <summary>
/// Only lowerBodyGuid decides whether this counts as wearing nothing: "none" there brings up the
/// empty sign, if one is set, while an empty GUID does not.
/// </summary>
public sealed record PantAsset(
    [Shown("lowerBody", "LowerBody", Nothing.IfNone)] string lowerBodyGuid,
    [Shown("RULeg", "RightUpperLeg")] string rightUpperLegGuid = "",
    [Shown("RLLeg", "RightLowerLeg")] string rightLowerLegGuid = "",
    [Shown("LULeg", "LeftUpperLeg")] string leftUpperLegGuid = "",
    [Shown("LLLeg", "LeftLowerLeg")] string leftLowerLegGuid = "") : WearableAsset
{
    protected override void ShowOn(Node item)
    {
        base.ShowOn(item);
        // Needs the sprite that the base has just set, for the waist has no GUID of its own and
        // takes the dye of the cloth. Without a sprite its tint stays as it was.
        if (ImageOn(item, "LowerBody")?.sprite is { } cloth) ImageOn(item, "waist")?.tint = cloth.Dye;
    }
}

/// <summary>
/// The feet are saved as rightShoeGuid and leftShoeGuid, not under their property names. In a
/// choice made from a template, footWearGuid is the template's own GUID, while the feet are layers
/// of its first fabric's drawing, or "none" without a fabric.
/// </summary>
public sealed record FootWearAsset(
    [Shown("", "", Nothing.IfNoneOrEmpty)] string footWearGuid,
    [Shown("RFoot", Key = "rightShoeGuid")] string rightFootGuid = "",
    [Shown("LFoot", Key = "leftShoeGuid")] string leftFootGuid = "") : WearableAsset;

/// <summary>
/// A drawing that has only a hairWearBack layer gives "none" for foreHairGuid, so its button
/// becomes the empty sign, if one is set, despite the hair at the back.
/// </summary>
public sealed record HairAsset(
    [Shown("hairWear", "ForeHair", Nothing.IfNone)] string foreHairGuid,
    [Shown("hairWearBack", "BackHair")] string backHairGuid = "") : WearableAsset;

public sealed record BeardAsset([Shown("beard", Nothing.IfNone)] string beardGuid) : WearableAsset;

public sealed record TattooAsset([Shown("tattoo", Nothing.IfNone)] string tattooGuid) : WearableAsset;

public sealed record MouthAsset([Shown("mouth")] string mouthGuid) : WearableAsset;

public sealed record NoseAsset([Shown("nose")] string noseGuid) : WearableAsset;

/// <summary>A pair of eyes, of which one eyeball serves both.</summary>
public sealed record EyeAsset(
    [Shown("eyeBall", "RightEyeBall")] string eyeBallGuid, [Shown("eyeLid", "EyeLid")] string eyeLidGuid = "") : WearableAsset
{
    protected override void ShowOn(Node item)
    {
        base.ShowOn(item);
        // A piece names a single image, so the base has filled only the right eyeball.
        ImageOn(item, "LeftEyeBall")?.sprite = LoadSprites(eyeBallGuid);
    }
}

public sealed record EyebrowsAsset([Shown("eyebrow")] string eyebrowGuid) : WearableAsset;

public sealed record EyeWearAsset([Shown("", "EyeWear", Nothing.IfNoneOrEmpty)] string eyeWearGuid) : WearableAsset;

public sealed record HeadWearAsset([Shown("", "HeadWear", Nothing.IfNoneOrEmpty)] string headWearGuid) : WearableAsset;

public sealed record NeckWearAsset([Shown("", "NeckWear", Nothing.IfNoneOrEmpty)] string neckWearGuid) : WearableAsset;

public sealed record CapeAsset([Shown("cape", "CapeMesh", Nothing.IfNoneOrEmpty)] string capeMeshGuid) : WearableAsset;

public sealed record DrapeAsset([Shown("drape", "DrapeMesh", Nothing.IfNoneOrEmpty)] string drapeMeshGuid) : WearableAsset;

public sealed record SkinColorAsset(Tint color) : ColorAsset(color);

/// <summary>A colour for the hair, and for beards.</summary>
public sealed record HairColorAsset(Tint hairColor) : ColorAsset(hairColor);

public sealed record FaceAsset([Shown("head", "Face")] string faceGuid) : WearableAsset;

public sealed record EarAsset([Shown("REar")] string rightEarGuid, [Shown("LEar")] string leftEarGuid) : WearableAsset;

public sealed record HandsAsset(
    [Shown("RUHand")] string rightUpperHandGuid, [Shown("RLHand")] string rightLowerHandGuid,
    [Shown("RGlove")] string rightGloveGuid, [Shown("LUHand")] string leftUpperHandGuid,
    [Shown("LLHand")] string leftLowerHandGuid, [Shown("LGlove")] string leftGloveGuid) : WearableAsset;

public sealed record LegAsset(
    [Shown("RULeg")] string rightUpperLegGuid, [Shown("RLLeg")] string rightLowerLegGuid,
    [Shown("RFoot")] string rightFootGuid, [Shown("LULeg")] string leftUpperLegGuid,
    [Shown("LLLeg")] string leftLowerLegGuid, [Shown("LFoot")] string leftFootGuid) : WearableAsset;

public sealed record UpperBodyAsset([Shown("Torso")] string upperBodyGuid) : WearableAsset;

public sealed record WingAsset([Shown("wing")] string wingGuid) : WearableAsset;

public sealed record HornAsset([Shown("horn")] string hornGuid) : WearableAsset;

/// <summary>Something for the hand.</summary>
public sealed record DraggableObjectAsset(
    [Shown("", "Sword", Nothing.IfNoneOrEmpty, Key = "ObjectGuid")] string objectguid) : WearableAsset;

/// <summary>A choice that is only a colour, and is not saved.</summary>
public abstract record ColorAsset(Tint Shade) : WearableAsset
{
    /// <summary>
    /// Null tells a colour apart from a choice with pieces; the base would give an empty object
    /// here.
    /// </summary>
    public override JsonObject? ToJSON() => null;

    public override void FromJSON(JsonNode? node) { }

    protected override void ShowOn(Node item) => ImageOn(item, "color")?.tint = Shade;
}
