namespace Wuvi.Characters;

/// <summary>One choice of a catalogue. It names sprites ("people/hair-bun#hairWear") or a template by their GUIDs.</summary>
public abstract record WearableAsset
{
    public string identifier { get; init; } = "";
}

public sealed record HairAsset(string foreHairGuid, string backHairGuid = "") : WearableAsset;

public sealed record MouthAsset(string mouthGuid) : WearableAsset;

public sealed record EyeAsset(string eyeBallGuid, string eyeLidGuid = "") : WearableAsset;

public sealed record NoseAsset(string noseGuid) : WearableAsset;

public sealed record EyebrowsAsset(string eyebrowGuid) : WearableAsset;

public sealed record BeardAsset(string beardGuid) : WearableAsset;

public sealed record TattooAsset(string tattooGuid) : WearableAsset;

public sealed record FaceAsset(string faceGuid) : WearableAsset;

public sealed record HandsAsset(
    string rightUpperHandGuid, string rightLowerHandGuid, string rightGloveGuid,
    string leftUpperHandGuid, string leftLowerHandGuid, string leftGloveGuid) : WearableAsset;

public sealed record LegAsset(
    string rightUpperLegGuid, string rightLowerLegGuid, string rightFootGuid,
    string leftUpperLegGuid, string leftLowerLegGuid, string leftFootGuid) : WearableAsset;

public sealed record UpperBodyAsset(string upperBodyGuid) : WearableAsset;

public sealed record HornAsset(string hornGuid) : WearableAsset;

public sealed record EarAsset(string rightEarGuid, string leftEarGuid) : WearableAsset;

public sealed record WingAsset(string wingGuid) : WearableAsset;

public sealed record SkinColorAsset(Tint color) : WearableAsset;

public sealed record HairColorAsset(Tint hairColor) : WearableAsset;

/// <summary>Of clothes, "none" takes a piece away and an empty GUID leaves it as it is.</summary>
public sealed record ShirtAsset(
    string shirtGuid, string rightUpperHandGuid = "", string rightLowerHandGuid = "", string leftUpperHandGuid = "",
    string leftLowerHandGuid = "", string rightShoulderBladeGuid = "", string leftShoulderBladeGuid = "", string foldedGuid = "")
    : WearableAsset;

public sealed record PantAsset(
    string lowerBodyGuid, string rightUpperLegGuid = "", string rightLowerLegGuid = "", string leftUpperLegGuid = "",
    string leftLowerLegGuid = "") : WearableAsset;

public sealed record CapeAsset(string capeMeshGuid) : WearableAsset;

public sealed record DrapeAsset(string drapeMeshGuid) : WearableAsset;

public sealed record HeadWearAsset(string headWearGuid) : WearableAsset;

public sealed record EyeWearAsset(string eyeWearGuid) : WearableAsset;

public sealed record NeckWearAsset(string neckWearGuid) : WearableAsset;

public sealed record FootWearAsset(string footWearGuid, string rightFootGuid = "") : WearableAsset;

public sealed record DraggableObjectAsset(string objectguid) : WearableAsset;
