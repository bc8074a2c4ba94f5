/*
 * Shoes can be dropped on a character, whose handler then hides the item and draws its pieces on
 * the two foot bones.
 */
namespace Wuvi.Characters.Wearables;

/// <summary>A pair of shoes. Those with a clip "tapped" stamp about by themselves.</summary>
public class FootWear : Garment
{
    const string Stamping = "tapped";

    public override void Init()
    {
        base.Init();
        id = ID.FOOT_WEAR;
        onReleaseFilter.AddInteractors(ID.CHARACTER);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        // Shoes without an animator or without that clip leave the tap to the base class.
        if (Get<Animator>() is not { } player || !player.Has(Stamping)) return base.OnTap(point, pointerId);
        player.Restart(Stamping);
        return true;
    }
}

public sealed class FootWearHandler(CharacterBehaviour character) : CopyHandler<FootWear>(character, ["RFoot", "LFoot"])
{
    public void ApplyFootwear(FootWearAsset asset) => ApplyTemplate(asset.footWearGuid);
}
