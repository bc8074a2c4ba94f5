namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A card reader: each tap shows another price.</summary>
public sealed class IOPayment : IOSimple
{
    /// <summary>Shows the price, in its format.</summary>
    [Own] public Label numberText = null!;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? paySound;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        numberText.Number = Stage.Random.Next(1, 1001);
        iSystem.Audio.PlayOneShot(paySound);
        Squash();
        return true;
    }

    [Saved("price")]
    int Price
    {
        get => (int)numberText.Number;
        set => numberText.Number = Math.Clamp(value, 0, 1000);
    }
}
