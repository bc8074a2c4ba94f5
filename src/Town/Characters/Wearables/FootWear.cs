namespace Wuvi.Characters.Wearables;

/// <summary>A pair of shoes.</summary>
public class FootWear : Garment
{
    public override void Init()
    {
        base.Init();
        id = ID.FOOT_WEAR;
        onReleaseFilter.AddInteractors(ID.CHARACTER);
    }
}

public sealed class FootWearHandler(CharacterBehaviour character) : CopyHandler<FootWear>(character, ["RFoot", "LFoot"])
{
    public void ApplyFootwear(FootWearAsset asset) => ApplyTemplate(asset.footWearGuid);
}
