using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Bakery;

/// <summary>Hands out a few things, one at each touch. With the last of them its bowl is empty.</summary>
public sealed class LimitInstantiation : IOInstantiate
{
    /// <summary>The bowl that it stands for.</summary>
    [Own] public IODoughBowl bowl = null!;

    /// <summary>How many things it hands out.</summary>
    public int limit = 3;

    /// <summary>Where things come to lie that are only tapped out.</summary>
    [Own] public IEGroundSurface? board;

    /// <summary>Handed out since it was last full.</summary>
    public int counts { get; internal set; }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (++counts >= limit)
        {
            counts = 0;
            bowl.Run(bowl.InstantiateDisable(this));
        }
        var taken = base.OnPointerDown(point, pointerId);
        if (taken != null) bowl.Run(PutAside(taken));
        return taken;
    }

    /// <summary>It must not stay where the bowl comes back.</summary>
    Steps PutAside(Link<IObject> taken)
    {
        while (taken.Value is { IsSelected: true, IsCarried: false }) yield return Wait.Frame;
        if (taken.Value is not { IsSelected: false, IsLive: true } thing) yield break;
        if (FreePlaceFor(thing) is not { } x) bowl.LetFallBefore(thing);
        else
        {
            thing.SetParent(null);
            thing.Position = thing.PositionAfterSettingBottom(board!.Top + 0.8f).SetX(x);
            board.OnHandleInteractee(thing);
        }
    }

    /// <summary>The first from the left on the board where nothing stands.</summary>
    float? FreePlaceFor(IObject thing) => board == null ? null : Enumerable.Range(0, (int)(board.Width / thing.Width))
        .Select(place => (float?)(board.Left + (place + 0.5f) * thing.Width))
        .FirstOrDefault(x => board.Node.HeldObjects().TrueForAll(other => Math.Abs(other.Position.X - x!.Value) > 0.8f * thing.Width));
}
