namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>A mask over the mouth and nose.</summary>
public class MaskWear : Wearable
{
    /// <summary>How far above the mouth its pivot sits, in world units.</summary>
    public float height;

    protected override int Kind => ID.MASKWEAR;
}

public sealed class MaskWearHandler(CharacterBehaviour character) : AnchorHandler<MaskWear>(character, "maskWear")
{
    protected override Vector3 PlaceOf(MaskWear item) => new(0, item.height, 0);
}
