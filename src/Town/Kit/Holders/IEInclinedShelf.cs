namespace Wuvi.Kit.Holders;

/// <summary>A ramp: flat on its left, sloping down to its right. What is let go beyond its left end falls off.</summary>
public class IEInclinedShelf : IEGround
{
    /// <summary>The upper and the lower end of the slope.</summary>
    [Own] public Node p1 = null!, p2 = null!;

    /// <summary>The node to the left of which things fall.</summary>
    [Own] public Node limit = null!;

    /// <summary>The node to whose height things fall at the left end.</summary>
    [Own] public Node dropPosition = null!;

    /// <summary>How far below the slope's line things rest.</summary>
    [Span] public float yDown;

    public override bool Suits(IObject thing) => !thing.IsCharacter;

    protected override void Receive(IObject thing)
    {
        if (thing.Position.X < limit.Position.X)
        {
            OwnFloor.LetFall(thing, dropPosition.Position.Y);
            return;
        }
        var line = LineFor(thing);
        thing.SetParent(this);
        this.LetFallTo(thing, line);
    }

    public override Line LineFor(IObject thing)
    {
        float foot = HeightFor(thing, thing.Position.X);
        return Line.ByAge(thing, foot, GetZOrder(foot), Node) with
        {
            Places = x => new(x, thing.PositionAfterSettingBottom(HeightFor(thing, x)).Y),
        };
    }

    float HeightFor(IObject thing, float x)
    {
        Vector3 top = p1.Position, foot = p2.Position;
        return x + thing.FinalBox.Right <= top.X ? top.Y : RemapValueClamped(top.X, foot.X, top.Y, foot.Y, x) - yDown;
    }

    public override void PutBack(IObject thing) => Receive(thing);
}
