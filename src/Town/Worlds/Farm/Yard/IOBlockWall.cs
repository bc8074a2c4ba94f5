namespace Wuvi.Worlds.Farm.Yard;

/// <summary>A wall behind something tall: what is let go before it comes down to the floor there.</summary>
public sealed class IOBlockWall : IOTapTarget
{
    const float SecondsToSettle = 2;

    /// <summary>The height of the floor, from its own place.</summary>
    [Span] public float baseLine = -4;

    /// <summary>The floor's height at the last drop.</summary>
    public float newBottom { get; private set; }

    public override void Init()
    {
        id = ID.WALL;
        ToggleAllColliders(false);
        this.After(Wait.Seconds(SecondsToSettle), () => ToggleAllColliders(true));
    }

    public override bool Accepts(IObject thing) => true;

    public override float LowestFootOf(IObject thing) => Bottom;

    protected override void Receive(IObject thing)
    {
        newBottom = Position.Y + baseLine;
        this.TurnAway(thing, newBottom);
    }
}
