namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>The seat of a boat, for one person. Whoever finds it taken, and every mere thing, is sent ashore.</summary>
public sealed class IOBoatSit : IOChair
{
    /// <summary>Where whoever is sent ashore lands.</summary>
    [Own] public Node OnExitHere = null!;

    public IOBoatSit() => (characterOnly, babiesToo) = (true, true);

    public override bool Obstructs(IObject thing) => thing != child.Value && !thing.ReachesBelow(OnExitHere.Position.Y);

    protected override void SendAway(IObject thing) => OwnFloor.LetFall(thing, OnExitHere.Position.AsVector2());
}
