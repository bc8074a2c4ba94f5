namespace Wuvi.Worlds.Farm.Barn;

/// <summary>The place in the coop. Whoever was left there comes back with the room, and nobody has put her there anew.</summary>
public sealed class HenNest : IEGroundSurface
{
    readonly Links<IObject> broughtBack = new();

    protected override void Receive(IObject thing)
    {
        broughtBack.Remove(thing);
        base.Receive(thing);
    }

    public override void PutBack(IObject thing)
    {
        if (!HasBroughtBack(thing)) broughtBack.Add(thing);
        base.PutBack(thing);
    }

    public override float NearestX(IObject thing, float wished) =>
        iSystem.IsRestoring ? base.NearestX(thing, wished) : thing.Beside(this, thing.XWithin(Left, Right, wished: wished));

    internal bool HasBroughtBack(IObject thing) => broughtBack.Contains(thing);
}
