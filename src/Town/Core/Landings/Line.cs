namespace Wuvi.Core.Landings;

/// <summary>Where a thing would stand on a holder that has room for several side by side.</summary>
/// <param name="Thing">The newcomer.</param>
/// <param name="Foot">The height of its foot.</param>
/// <param name="Depth">Its depth in the room.</param>
/// <param name="Others">Those that stand there.</param>
/// <param name="IsBehind">Whether one of them would stand behind it, and not before it.</param>
public sealed record Line(IObject Thing, float Foot, float Depth, List<IObject> Others, Func<IObject, bool> IsBehind)
{
    /// <summary>A finger has let it go there. What only comes there, such as a machine's gift, lies free.</summary>
    public bool IsChosen { get; init; } = Thing.IsCarried;

    /// <summary>How many times its own size it has there, such as in a drawer that is too small for it.</summary>
    public Vector2 Size { get; init; } = Vector2.One;

    /// <summary>Its own place at each x. Left out, its foot is always as high; on a slope or behind a basket's rim it is not.</summary>
    public Func<float, Vector2>? Places { get; init; }

    /// <summary>On a board or in a basket small things stand before large ones, and the newer one of two before the older.</summary>
    public static Line BySize(IObject thing, float foot, float depth, Node slot)
    {
        int bulk = thing.Bulk();
        return new(thing, foot, depth, slot.HeldObjects(), other => other.Bulk() >= bulk);
    }

    /// <summary>Where the newest stands before all others.</summary>
    public static Line ByAge(IObject thing, float foot, float depth, Node slot) => new(thing, foot, depth, slot.HeldObjects(), _ => true);

    /// <summary>On a ground: the lower a thing stands, the nearer it is.</summary>
    public static Line ByDepth(IObject thing, float foot, float depth, List<IObject> others) =>
        new(thing, foot, depth, others, other => IsFarther(other, depth));

    public Vector2 PlaceAt(float x) => Places?.Invoke(x) ?? new(x, Thing.PositionAfterSettingBottom(Foot).Y);

    /// <summary>Who comes last stands before all that are as near.</summary>
    public static bool IsFarther(IObject other, float depth) => DepthStep.Of(other.Node.DrawnWith.Position.Z) >= DepthStep.Of(depth);
}
