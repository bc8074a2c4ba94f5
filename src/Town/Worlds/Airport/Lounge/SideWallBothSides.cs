using Wuvi.Core.Barriers;

namespace Wuvi.Worlds.Airport.Lounge;

/// <summary>A slender thing that leans: whatever is let go over it slides off to one side.</summary>
public sealed class SideWallBothSides : SideWall
{
    /// <summary>How far beside its line things come down.</summary>
    [Span] public float clearance = 0.4f;

    /// <summary>Its line: at the height y it is at x = m * y + c. So it may also stand upright.</summary>
    float m, c;

    public override void Init()
    {
        base.Init();
        m = (p1.Position.X - p2.Position.X) / (p1.Position.Y - p2.Position.Y);
        c = p2.Position.X - m * p2.Position.Y;
    }

    /// <summary>What falls past its top is not stopped by it.</summary>
    public override bool Accepts(IObject thing) => !IsAbove(thing) || XBeside(thing) != thing.Position.X;

    /// <summary>What stands before its foot may stay there.</summary>
    public override float LowestFootOf(IObject thing) => Bottom;

    /// <summary>From above its top a thing only steps aside and goes on falling.</summary>
    protected override void Receive(IObject thing)
    {
        if (IsAbove(thing)) thing.SlideAndRelease(thing.Position.SetX(XBeside(thing)));
        else OwnFloor.LetFall(thing, Bottom, XBeside(thing));
    }

    bool IsAbove(IObject thing) => !thing.ReachesBelow(p1.Position.Y);

    /// <summary>Its own x, or where it is clear of the line.</summary>
    float XBeside(IObject thing)
    {
        var (box, x) = (thing.FinalBox, thing.Position.X);
        float line = IsAbove(thing) ? p1.Position.X : m * thing.Bottom + c;
        if (x + box.Left >= line || x + box.Right <= line) return x;
        return x + box.Centre.X < line ? line - clearance - box.Right : line + clearance - box.Left;
    }
}
