/*
 * Binds parts of the body to bones of the rig. Each handler passes its base class pairs of saved
 * key and bone, and its Apply methods give ApplySprites one GUID per pair, in the same order. The
 * base class shows those sprites and records the GUIDs, and FromJSON reads them back through the
 * same pairs. A handler with a ColorKey has its colour saved too, and one that is optional can
 * also be restored as bare.
 */
namespace Wuvi.Characters.Skin;

// The parts that are only sprites and perhaps a colour, each with the keys under which it is saved.

public sealed class HairHandler(CharacterBehaviour character)
    : SkinHandler(character, ("backHair", "hairWearBack"), ("foreHair", "hairWear"))
{
    public static readonly string[] Bones = ["hairWear", "hairWearBack"];

    /// <summary>None on a bald head.</summary>
    public Sprite? FrontHair => Character.Rig["hairWear"].Skin.sprite;

    /// <summary>What hangs down behind the head.</summary>
    public Sprite? BackHair => Character.Rig["hairWearBack"].Skin.sprite;

    protected override string ColorKey => "foreHairColor";

    /// <summary>
    /// Lets FromJSON clear the hair when "" or "none" was saved; otherwise a head made bald would
    /// come back with the hair of its template.
    /// </summary>
    protected override bool IsOptional => true;

    /// <summary>A fish tail that is drawn in the colour of the hair goes along with it.</summary>
    protected override IEnumerable<SpriteRenderer> Tinted => Character.Rig.HasTail ? base.Tinted.Concat(TailLikeHair) : base.Tinted;

    /// <summary>
    /// Chosen by the sprites worn at the moment of painting, so a tail with scales of its own
    /// colour is left alone.
    /// </summary>
    IEnumerable<SpriteRenderer> TailLikeHair => Figure.TailBones.Append("lowerBody").Select(bone => Character.Rig[bone].Skin)
        .Where(skin => skin.sprite?.TintedAs == "hair");

    /// <summary>
    /// The tint belongs to the renderer and not to the sprite, so a bald head still has one to pass
    /// on to the next style.
    /// </summary>
    public Tint GetHairColor() => Character.Rig["hairWear"].Skin.tint;

    public void SetHairColor(Tint colour) => Apply(colour);

    public void Apply(HairAsset asset) => Apply(asset.backHairGuid, asset.foreHairGuid);

    public void Apply(HairStyle style) => Apply(style.backHairGuid, style.foreHairGuid);

    /// <summary>The new style keeps the colour of the old.</summary>
    void Apply(string backHairGuid, string foreHairGuid)
    {
        ApplySprites(backHairGuid, foreHairGuid);
        // Brings the back layer and a matching tail to the colour of the front hair, and records
        // it even if nobody has ever dyed the hair.
        Apply(GetHairColor());
    }
}

public sealed class MouthHandler(CharacterBehaviour character) : SkinHandler(character, ("mouth", "mouth"))
{
    public void Apply(MouthAsset asset) => ApplySprites(asset.mouthGuid);

    /// <summary>
    /// Does nothing until a mouth has been applied or loaded, since only then is there a record.
    /// </summary>
    public void UpdateMouth() => KeepLook();
}

public sealed class EyeHandler(CharacterBehaviour character)
    : SkinHandler(character, ("RightEyeBall", "rightEyeBall"), ("LeftEyeBall", "leftEyeBall"), ("eyeLid", "eyeLid"))
{
    public void Apply(EyeAsset asset)
    {
        // An asset without an eyeball changes nothing, not even the lid. Otherwise one eyeball
        // serves both eyes.
        if (asset.eyeBallGuid != "") ApplySprites(asset.eyeBallGuid, asset.eyeBallGuid, asset.eyeLidGuid);
    }

    public void UpdateEyes() => KeepLook();
}

public sealed class NoseHandler(CharacterBehaviour character) : SkinHandler(character, ("nose", "nose"))
{
    /// <summary>
    /// Written only when a tint is applied to the nose itself. On loading it is painted after Show,
    /// so it wins over the colour chosen there.
    /// </summary>
    protected override string ColorKey => "color";

    public void Apply(NoseAsset asset) => ApplySprites(asset.noseGuid);

    /// <summary>A nose of skin takes her colour, and a berry has its own.</summary>
    protected override void Show(string bone, Sprite? sprite)
    {
        base.Show(bone, sprite);
        // Takes the skin colour of this moment. On loading that is already the saved one, because
        // SkinData restores the body colour before the nose.
        Paint(sprite?.TintedAs == "skin" ? Character.skinData.bodyColorHandler.bodySkinColor : Tint.White);
    }
}

public sealed class EyebrowHandler(CharacterBehaviour character) : SkinHandler(character, ("eyebrow", "eyebrow"))
{
    public void Apply(EyebrowsAsset asset) => ApplySprites(asset.eyebrowGuid);

    public void UpdateEyebrows() => KeepLook();
}

public sealed class BeardHandler(CharacterBehaviour character) : SkinHandler(character, ("beard", "beard"))
{
    protected override string ColorKey => "color";

    protected override bool IsOptional => true;

    public void Apply(BeardAsset asset, Tint? colour = null)
    {
        ApplySprites(asset.beardGuid);
        // Without a colour the present tint of the beard is applied again, which puts it on
        // record.
        Apply(colour ?? Character.Rig["beard"].Skin.tint);
    }
}

public sealed class TattooHandler(CharacterBehaviour character) : SkinHandler(character, ("tattoo", "tattoo"))
{
    protected override string ColorKey => "color";

    /// <summary>
    /// Remove records an empty GUID for somebody drawn without a tattoo, and this lets that bare
    /// place be restored.
    /// </summary>
    protected override bool IsOptional => true;

    public void Apply(TattooAsset asset, Tint? colour = null)
    {
        ApplySprites(asset.tattooGuid);
        // Without a colour, both the tint and any colour already on record stay as they were.
        if (colour is { } chosen) Apply(chosen);
    }

    /// <summary>What the person was drawn with comes back: freckles, or nothing.</summary>
    public void Remove() => Apply(new TattooAsset(Character.Get<Looks>()!.SpriteOn("tattoo")?.Name ?? ""), Tint.White);
}

public sealed class FaceHandler(CharacterBehaviour character) : SkinHandler(character, ("face", "head"))
{
    /// <summary>
    /// Changes only the sprite of the head; its tint, which BodyColorHandler reads as the skin
    /// colour, stays.
    /// </summary>
    public void Apply(FaceAsset asset) => ApplySprites(asset.faceGuid);
}

public sealed class HandsHandler(CharacterBehaviour character) : SkinHandler(
    character, ("RUHand", "RUHand"), ("RLHand", "RLHand"), ("RGlove", "RGlove"),
    ("LUHand", "LUHand"), ("LLHand", "LLHand"), ("LGlove", "LGlove"))
{
    /// <summary>
    /// Must follow the order of the constructor's pairs, right before left: GUIDs are matched by
    /// position alone, so a swapped one would show on the wrong bone without any error.
    /// </summary>
    public void Apply(HandsAsset asset) => ApplySprites(
        asset.rightUpperHandGuid, asset.rightLowerHandGuid, asset.rightGloveGuid,
        asset.leftUpperHandGuid, asset.leftLowerHandGuid, asset.leftGloveGuid);

    public void UpdateHands() => KeepLook();
}

public sealed class LegHandler(CharacterBehaviour character) : SkinHandler(
    character, ("RULeg", "RULeg"), ("RLLeg", "RLLeg"), ("RFoot", "RFoot"), ("LULeg", "LULeg"), ("LLLeg", "LLLeg"), ("LFoot", "LFoot"))
{
    public void Apply(LegAsset asset) => ApplySprites(
        asset.rightUpperLegGuid, asset.rightLowerLegGuid, asset.rightFootGuid,
        asset.leftUpperLegGuid, asset.leftLowerLegGuid, asset.leftFootGuid);
}

public sealed class UpperBodyHandler(CharacterBehaviour character) : SkinHandler(character, ("upperBody", "Torso"))
{
    public void Apply(UpperBodyAsset asset) => ApplySprites(asset.upperBodyGuid);
}

public sealed class HornHandler(CharacterBehaviour character) : SkinHandler(character, ("horn", "horn"))
{
    protected override bool IsOptional => true;

    public void Apply(HornAsset asset) => ApplySprites(asset.hornGuid);
}

public sealed class EarHandler(CharacterBehaviour character) : SkinHandler(character, ("rightEar", "REar"), ("leftEar", "LEar"))
{
    public void Apply(EarAsset asset) => ApplySprites(asset.rightEarGuid, asset.leftEarGuid);
}

public sealed class WingHandler(CharacterBehaviour character) : SkinHandler(character, ("wing", "wing"))
{
    protected override bool IsOptional => true;

    public void Apply(WingAsset asset) => ApplySprites(asset.wingGuid);
}
