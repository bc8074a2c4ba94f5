namespace Wuvi.Kit.Water;

/// <summary>A tub whose water takes the colour of the oils that drip into it, and keeps it.</summary>
public sealed class IESpaTub : IOSwimmingPool
{
    /// <summary>The water, drawn in white.</summary>
    [Own] public List<SpriteRenderer> waterSprites = [];

    public override void Init()
    {
        base.Init();
        id = ID.SPATUB;
    }

    /// <summary>One small step towards that colour.</summary>
    public void ChangeColor(Tint colour) =>
        Colour(water => Tint.Lerp(water, colour, Math.Clamp(Stage.TickSeconds / 2, 0, 1)));

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?["colour"] = waterSprites.FirstOrDefault()?.tint.ToHex();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (Tint.Parse(node.Text("colour") ?? "") is { } saved) Colour(_ => saved);
        base.FromJSON(node);
    }

    void Colour(Func<Tint, Tint> change)
    {
        foreach (var water in waterSprites) water.tint = change(water.tint);
        if (waterSprites.Count > 0) SetWaterColor(waterSprites[0].tint);
    }
}
