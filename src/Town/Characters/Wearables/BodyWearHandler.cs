namespace Wuvi.Characters.Wearables;

/// <summary>The slot for the outfit. It is never empty: without one there is underwear.</summary>
public sealed class BodyWearHandler(CharacterBehaviour character) : CopyHandler<BodyWear>(character, BodyWear.Bones)
{
    public const string NoClothes = "clothes/underwear";

    /// <summary>None while it is still a template, which all share and nobody may paint.</summary>
    public BodyWear? Outfit => current is BodyWear { Node.Stage: not null } outfit ? outfit : null;

    /// <summary>There is always more underwear.</summary>
    public override IOSimple? ThingOfTown => Outfit?.PrefabGuid == NoClothes ? null : base.ThingOfTown;

    protected override string CurrentGuid => Outfit?.PrefferedGuid ?? base.CurrentGuid;

    public override bool Takes(IOSimple item) =>
        item is BodyWear { id: ID.BODY_WEAR } outfit && outfit.isPregnantCloth == Character.isPregnant;

    public override void Init()
    {
        if (current == null && !Choose(AssetLoader.instance.LoadAssetByGUID<IOSimple>(NoClothes)))
            Log.Error($"BodyWear is missing in {Character.Name}");
        base.Init();
    }

    public void ApplyShirt(ShirtAsset asset) => Paint(
        ("RUHand", asset.rightUpperHandGuid), ("RLHand", asset.rightLowerHandGuid), ("LUHand", asset.leftUpperHandGuid),
        ("LLHand", asset.leftLowerHandGuid), ("RSBlade", asset.rightShoulderBladeGuid), ("LSBlade", asset.leftShoulderBladeGuid),
        ("shirt", asset.shirtGuid), ("folded", asset.foldedGuid));

    public void ApplyPant(PantAsset asset) => Paint(
        ("RULeg", asset.rightUpperLegGuid), ("RLLeg", asset.rightLowerLegGuid), ("LULeg", asset.leftUpperLegGuid),
        ("LLLeg", asset.leftLowerLegGuid), ("lowerBody", asset.lowerBodyGuid));

    public void ApplyCape(CapeAsset asset) => Paint(("cape", asset.capeMeshGuid));

    public void ApplyDrape(DrapeAsset asset) => Paint(("drape", asset.drapeMeshGuid));

    protected override void Dress(BodyWear outfit) => outfit.DressPerson(Character.Rig);

    /// <summary>An outfit of the town's comes off as it is, and another one like it is painted.</summary>
    void Paint(params (string Key, string Guid)[] pieces)
    {
        if (ThingOfTown is BodyWear own && AssetLoader.instance.LoadAssetByGUID<IOSimple>(own.PrefabGuid) is { } template)
        {
            PutOnNew(template);
            Outfit!.SetCustomizableData("", own.CustomizedData);
            IsOfCatalogue = true;
        }
        if (Worn is not BodyWear outfit) return;
        foreach (var (key, guid) in pieces) outfit.UpdateSprite(key, guid);
        Dress(outfit);
    }
}
