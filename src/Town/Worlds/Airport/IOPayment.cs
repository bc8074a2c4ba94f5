namespace Wuvi.Worlds.Airport;

/// <summary>A card reader: each tap shows another price.</summary>
public sealed class IOPayment : IOSimple
{
    const string Price = "price";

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

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?[Price] = numberText.Number;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Number(Price) is { } price) numberText.Number = Math.Clamp((int)price, 0, 1000);
    }
}
