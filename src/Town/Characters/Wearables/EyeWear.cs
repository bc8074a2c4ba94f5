namespace Wuvi.Characters.Wearables;

/// <summary>Glasses.</summary>
public class EyeWear : Wearable
{
    protected override int Kind => ID.EYE_WEAR;

    protected override bool CanBeHeld => true;
}

public sealed class EyeWearHandler(CharacterBehaviour character) : AnchorHandler<EyeWear>(character, "eyeWear");
