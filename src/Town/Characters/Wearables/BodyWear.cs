namespace Wuvi.Characters.Wearables;

/// <summary>A whole outfit, from the shoulders to the ankles.</summary>
public partial class BodyWear : Outfit
{
    /// <summary>By how much it reaches higher while it is carried, for then it hangs on its coat hanger.</summary>
    const float Unfolded = 0.85f;

    static readonly string[] BelowTheWaist = ["lowerBody", "RULeg", "RLLeg", "LULeg", "LLLeg"];

    /// <summary>It is made for a pregnant woman, and fits nobody else.</summary>
    public bool isPregnantCloth;

    public override void Init()
    {
        base.Init();
        id = ID.BODY_WEAR;
        onReleaseFilter.AddInteractors(ID.CHARACTER, ID.IECLOTHS_HOLDER, ID.HANGER);
        if (characterAnimNameOnHandleByCharacter == "")
            (characterAnimNameOnHandleByCharacter, characterAnimDurationOnHandleByCharacter) = ("Wearing Any Dress_Surprise", 1.5f);
    }

    /// <summary>Merfolk wear tops that end above the tail. On whoever has legs there is underwear below them.</summary>
    public void DressPerson(Figure rig)
    {
        Dress(rig, Bones);
        if (!rig.HasTail && BelowTheWaist.All(bone => rig[bone].Cloth.sprite == null))
            AssetLoader.instance.LoadAssetByGUID<BodyWear>(BodyWearHandler.NoClothes)?.Dress(rig, BelowTheWaist);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        Run(CalculateOffsetForObjectsOnTop());
    }

    /// <summary>Keeps it lower while it is carried, so that no strip of advertising covers its collar.</summary>
    public override Steps CalculateOffsetForObjectsOnTop()
    {
        _offsetForTopObjects = -Unfolded;
        yield break;
    }
}
