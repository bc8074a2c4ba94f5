/*
 * Neckwear can be let go on an X-ray board as well as on a character, where its handler hangs it
 * on the "neckWear" joint.
 */
namespace Wuvi.Characters.Wearables;

/// <summary>A necklace, a scarf, a tie.</summary>
public class NeckWear : Wearable
{
    protected override int Kind => ID.NECKWEAR;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.XRAYBOARD);
    }
}

public sealed class NeckWearHandler(CharacterBehaviour character) : AnchorHandler<NeckWear>(character, "neckWear")
{
    public void ApplyNeckWear(NeckWearAsset asset) => ApplyTemplate(asset.neckWearGuid);
}
