
namespace Wuvi.Worlds.Arcade;

/// <summary>The box in which the crackers fall: a press anywhere in it takes the basket.</summary>
public sealed class IOCatchArea : IOTapTarget
{
    const string CaughtKey = "caught";

    /// <summary>The basket.</summary>
    [Own] public Collector collector = null!;

    CrackerMiniGame Game => Node.GetAbove<CrackerMiniGame>()!;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => collector.ComeTo(point, pointerId);

    /// <summary>Whoever closes the window in the middle of a game finds the catch at the next visit.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (Game.Caught > 0) node?[CaughtKey] = Game.Caught;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Number(CaughtKey) is { } count) iSystem.Node.Run(GiveLater((int)count));
    }

    /// <summary>When everything else has its place again.</summary>
    Steps GiveLater(int count)
    {
        yield return Wait.Until(() => iSystem.IsReady);
        Game.GivePrize(count);
    }
}
