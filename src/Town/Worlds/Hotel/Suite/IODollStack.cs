using Wuvi.Kit.Stacks;

namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>A nesting doll. They stand on each other in the order of their numbers, the largest at the bottom.</summary>
public sealed class IODollStack : IOStack
{
    /// <summary>1 is the largest.</summary>
    public int Doll_Number;

    /// <summary>Heard when the next one stands on it.</summary>
    [SoundKey] public string? Sound;

    public override bool Suits(IObject thing) => thing is IODollStack doll && doll.Doll_Number > Doll_Number && base.Suits(thing);

    /// <summary>To a larger doll it says no.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IODollStack && base.SeemsToTake(thing);

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        iSystem.Audio.PlayOneShot(Sound);
    }
}
