namespace Wuvi.Worlds.Monsters.Den;

/// <summary>Keeps the place before a machine free: what is dropped there comes down at its foot.</summary>
public sealed class IOwashinMachinObstruct : IOTapTarget
{
    /// <summary>The machine behind it would say no, but is not asked.</summary>
    public override bool SeemsToTake(IObject thing) => thing.AsLoosePart == null && this.IsOfferedFromAbove(thing);

    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom);

    protected override float FootOfFront => Bottom;

    /// <summary>For clips' events.</summary>
    public void PlayAnimationSound(string key)
    {
        if (key != "") PlaySound(key);
    }
}
