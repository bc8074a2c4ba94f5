/*
 * Gives knives fixed, evenly spaced slots instead of free places, both when let go and when put
 * back.
 */
namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A block for knives, with a slot for each.</summary>
public class IEKnifeBox_Princess : IEStand_Princess
{
    public override bool Suits(IObject thing) => thing is IOKnife_Princess;

    public override void PutBack(IObject thing)
    {
        base.PutBack(thing);
        thing.Node.Position = thing.Node.Position.SetX(XBesideOthers(thing));
    }

    /// <summary>The nearest slot that is empty.</summary>
    protected override float XBesideOthers(IObject thing)
    {
        // With 5 places and a reach of 4, slots lie 1 apart, from 2 left of the middle to 2 right.
        float reach = Width * placementRange, step = reach / Math.Max(1, places - 1), first = MainCollider.Bounds.Centre.X - reach / 2;
        var others = Node.HeldObjects().FindAll(other => other != thing);
        // False sorts before true, so empty slots come first, then the nearest; with all taken,
        // the nearest still serves.
        return Enumerable.Range(0, places).Select(slot => first + slot * step)
            .OrderBy(x => others.Exists(other => Math.Abs(other.MiddleAtRest.X - x) < step / 2))
            .ThenBy(x => Math.Abs(x - thing.Position.X)).First();
    }
}
