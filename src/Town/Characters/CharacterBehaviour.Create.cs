/*
 * Turns a creator's choices into changes of a character's clothes and skin, and turns the result
 * into JSON and back. The Apply methods hand their asset to a handler, those for clothes through
 * the slots and those for the body through skinData; many report the choice to analytics on the
 * way. The two getters share one helper, which also saves the outfit, so reading the data has a
 * side effect. SetCustomizableData reads back the two entries which that helper writes.
 */
using Wuvi.Characters.Wearables;
using Wuvi.Services;

namespace Wuvi.Characters;

// What a creator does to it, and the record of a person whom the child has made.
public partial class CharacterBehaviour : ICustomizable
{
    /// <summary>The slots for clothes of its own; none for a baby.</summary>
    WearablesData? Slots => wearablesData as WearablesData;

    /// <summary>
    /// Null when there are no slots. Calls through it with ?. then do nothing, and their arguments
    /// are not evaluated either.
    /// </summary>
    BodyWearHandler? BodySlot => Slots?.bodyWearHandler;

    /// <summary>Nobody has been made of her yet: she stands there in her underwear, and has nothing of anybody's.</summary>
    public bool IsBlank => skinData.IsAsBorn && Node.GetAllBelow<IOSimple>(includeInactive: true)
        .TrueForAll(thing => thing is BodyWear { PrefabGuid: BodyWearHandler.NoClothes, IsPainted: false });

    public (string PrefabGuid, string CustomizedGuid, JsonObject Data) GetCustomizableData()
    {
        // A guid is made only while there is none, so a second call returns the same one and the
        // record keeps its identity.
        if (CustomizedGuid == "") CustomizedGuid = CustomAssetManager.NewGuid(CustomAssetManager.CharacterFolder);
        return (prefabGuid, CustomizedGuid, SaveOutfitAndDescribe());
    }

    /// <summary>For making another person like this one, who gets an outfit record of her own.</summary>
    public JsonObject GetCustomizableNode()
    {
        // This comes before the save below, which would otherwise store the outfit before it was
        // asked for its new guid. Without a body slot or an outfit it is skipped.
        BodySlot?.Outfit?.GetNewCustomizableGuid();
        return SaveOutfitAndDescribe();
    }

    public void SetCustomizableData(string guid, JsonNode node)
    {
        // The guid is taken over as it is given, so a later GetCustomizableData returns it unless
        // it is empty.
        CustomizedGuid = guid;
        wearablesData.FromJSON(node.Entry("wearables"));
        skinData.FromJSON(node.Entry("skin"));
        // Whoever lives already stands there in nothing but her skin.
        if (iSystem != null) wearablesData.UpdateHandlers();
    }

    /// <summary>
    /// Told runs as the argument, so the choice is reported before the shirt is applied. For a
    /// character without slots ?. skips both, and no event is sent.
    /// </summary>
    public void ApplyShirt(ShirtAsset asset) => BodySlot?.ApplyShirt(Told("ApplyShirt", asset, asset.shirtGuid));

    public void ApplyPant(PantAsset asset) => BodySlot?.ApplyPant(Told("ApplyPant", asset, asset.lowerBodyGuid));

    public void ApplyCape(CapeAsset asset) => BodySlot?.ApplyCape(Told("ApplyCape", asset, asset.capeMeshGuid));

    public void ApplyDrape(DrapeAsset asset) => BodySlot?.ApplyDrape(Told("ApplyDrape", asset, asset.drapeMeshGuid));

    public void ApplyShoes(FootWearAsset asset) =>
        Slots?.footWearHandler.ApplyFootwear(Told("ApplyShoes", asset, asset.rightFootGuid));

    public void ApplyHeadWear(HeadWearAsset asset) =>
        Slots?.headWearHandler.ApplyHeadwear(Told("ApplyHeadWear", asset, asset.headWearGuid));

    public void ApplyNeckWear(NeckWearAsset asset) =>
        Slots?.neckWearHandler.ApplyNeckWear(Told("ApplyNeckWear", asset, asset.neckWearGuid));

    public void ApplyEyeWear(EyeWearAsset asset) =>
        Slots?.eyeWearHandler.ApplyEyeWear(Told("ApplyEyeWear", asset, asset.eyeWearGuid));

    /// <summary>
    /// Hair belongs to the skin and not to the slots, so this works and reports for a baby too.
    /// </summary>
    public void ApplyHair(HairAsset asset) => skinData.hairHandler.Apply(Told("ApplyHair", asset, asset.foreHairGuid));

    public void ApplyBeard(BeardAsset asset, Tint colour) =>
        skinData.beardHandler.Apply(Told("ApplyBeard", asset, asset.beardGuid), colour);

    public void ApplyTattoo(TattooAsset asset, Tint colour) =>
        skinData.tattooHandler.Apply(Told("ApplyTattoo", asset, asset.tattooGuid), colour);

    public void ApplyMouth(MouthAsset asset) => skinData.mouthHandler.Apply(Told("ApplyMouth", asset, asset.mouthGuid));

    public void ApplyNose(NoseAsset asset) => skinData.noseHandler.Apply(Told("ApplyNose", asset, asset.noseGuid));

    public void ApplyEyes(EyeAsset asset) => skinData.eyeHandler.Apply(Told("ApplyEyes", asset, asset.eyeBallGuid));

    public void ApplyEyebrows(EyebrowsAsset asset) => skinData.eyebrowHandler.Apply(Told("ApplyEyebrows", asset, asset.eyebrowGuid));

    /// <summary>
    /// Reports under the name "ApplyFace" and then applies; calling ApplyFace directly changes the
    /// face without an event.
    /// </summary>
    public void ApplyFacePart(FaceAsset asset) => ApplyFace(Told("ApplyFace", asset, asset.faceGuid));

    public void ApplyFace(FaceAsset asset) => skinData.faceHandler.Apply(asset);

    public void ApplyHands(HandsAsset asset) => skinData.handHandler.Apply(asset);

    public void ApplyLegs(LegAsset asset) => skinData.legHandler.Apply(asset);

    public void ApplyUpperBody(UpperBodyAsset asset) => skinData.upperBodyHandler.Apply(asset);

    public void ApplyHorn(HornAsset asset) => skinData.hornHandler.Apply(asset);

    public void ApplyEar(EarAsset asset) => skinData.earHandler.Apply(asset);

    public void ApplyWings(WingAsset asset) => skinData.wingHandler.Apply(asset);

    public void ApplySkinColor(SkinColorAsset asset) => skinData.bodyColorHandler.Apply(asset.color);

    public void ApplyHairColor(HairColorAsset asset) => ApplyHairColor(asset.hairColor);

    public void ApplyHairColor(Tint colour) => skinData.hairHandler.Apply(colour);

    public void ApplyBeardColor(HairColorAsset asset) => ApplyBeardColor(asset.hairColor);

    public void ApplyBeardColor(Tint colour) => skinData.beardHandler.Apply(colour);

    public void ApplyTattooColor(Tint colour) => skinData.tattooHandler.Apply(colour);

    public void ApplyNoseColor(Tint colour) => skinData.noseHandler.Apply(colour);

    /// <summary>
    /// Goes to another method of the hair handler than ApplyHairColor does, and logs the colour, so
    /// the two are not interchangeable by name alone.
    /// </summary>
    public void SetHairColor(Tint colour)
    {
        Log.Info($"SetHairColor {colour.ToHex()}");
        skinData.hairHandler.SetHairColor(colour);
    }

    /// <summary>
    /// Hands back the same asset in its own type, so that a call can be wrapped around an argument.
    /// The asset must not be null, as its identifier is read.
    /// </summary>
    static T Told<T>(string choice, T asset, string guid) where T : WearableAsset
    {
        new AnalyticsManager.Builder(choice).Add("guid", guid).Add("identifier", asset.identifier).Send();
        return asset;
    }

    JsonObject SaveOutfitAndDescribe()
    {
        // The outfit is null for whoever has no body slot, and is passed on as such.
        CustomAssetManager.SaveCustomizable(BodySlot?.Outfit);
        // SetCustomizableData looks these two keys up by the same names, so they must change
        // together.
        return new() { ["wearables"] = wearablesData.ToJSON(), ["skin"] = skinData.ToJSON() };
    }
}
