namespace Wuvi.Worlds.Airport.Lounge;

/// <summary>
/// A wall with a slanted upper edge, such as an escalator's side: what is let go before it slides down to the floor along that.
/// </summary>
public class SideWall : IEWall
{
    /// <summary>The upper and the lower end of its slanted edge.</summary>
    [Own] public Node p1 = null!, p2 = null!;

    /// <summary>How far below that edge things land.</summary>
    [Span] public float yDown;

    /// <summary>How far below its own foot they land at most.</summary>
    [Span] public float limit = 1.5f;

    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    /// <summary>What is let go before it on the floor stays where it is. Nothing stays in the air.</summary>
    protected override void Receive(IObject thing)
    {
        var ground = OwnFloor;
        if (ground.Bears(thing)) ground.OnHandleInteractee(thing);
        else ground.LetFall(thing, Math.Clamp(HeightAt(thing.Position.X) - yDown, Math.Min(Bottom - limit, ground.Top), ground.Top));
    }

    float HeightAt(float x)
    {
        var (upper, lower) = (p1.Position, p2.Position);
        return float.Lerp(upper.Y, lower.Y, Math.Clamp((x - upper.X) / (lower.X - upper.X), 0, 1));
    }
}
