namespace Wuvi.Worlds.Airport;

/// <summary>A wall with a slanted upper edge, such as an escalator's side: what is let go before it slides down to the floor along that.</summary>
public class SideWall : IEWall
{
    /// <summary>The upper and the lower end of its slanted edge.</summary>
    [Own] public Node p1 = null!, p2 = null!;

    /// <summary>How far below that edge things land.</summary>
    [Span] public float yDown;

    /// <summary>How far below its own foot they land at most.</summary>
    [Span] public float limit = 1.5f;

    /// <summary>It takes whatever is let go before it. On the floor that stays where it is, and it never stays in the air.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        var ground = iSystem.mainGround;
        if (ground.Bears(interactee)) return ground.OnHandleInteractee(interactee);
        float foot = HeightAt(interactee.Position.X) - yDown;
        ground.LetFall(interactee, Math.Clamp(foot, Math.Min(Bottom - limit, ground.Top), ground.Top));
        return true;
    }

    float HeightAt(float x)
    {
        var (upper, lower) = (p1.Position, p2.Position);
        return float.Lerp(upper.Y, lower.Y, Math.Clamp((x - upper.X) / (lower.X - upper.X), 0, 1));
    }
}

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

    /// <summary>From above its top a thing only steps aside and goes on falling. What stands before its foot may stay there.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.ReachesBelow(Bottom)) return false;
        var (box, top) = (interactee.FinalBox, p1.Position);
        float x = interactee.Position.X, middle = x + box.Centre.X;
        bool isAbove = !interactee.ReachesBelow(top.Y);
        float line = isAbove ? top.X : m * interactee.Bottom + c;
        if (x + box.Left < line && x + box.Right > line) x = middle < line ? line - clearance - box.Right : line + clearance - box.Left;
        if (isAbove) interactee.Position = interactee.Position.SetX(x);
        else iSystem.mainGround.LetFall(interactee, Bottom, x);
        return !isAbove;
    }
}
