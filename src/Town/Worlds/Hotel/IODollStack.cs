using Wuvi.Kit.Stacks;

namespace Wuvi.Worlds.Hotel;

/// <summary>A nesting doll. They stand on each other in the order of their numbers, the largest at the bottom.</summary>
public sealed class IODollStack : IOStack
{
    /// <summary>1 is the largest.</summary>
    public int Doll_Number;

    /// <summary>Heard when the next one stands on it.</summary>
    [SoundKey] public string? Sound;

    public override void Init()
    {
        base.Init();
        Sound = iSystem.Audio.GetAudioKey(Sound, "");
    }

    public override bool SeemsToTake(IObject thing) => thing is IODollStack && base.SeemsToTake(thing);

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not IODollStack doll || doll.Doll_Number <= Doll_Number || !base.OnHandleInteractee(doll)) return false;
        iSystem.Audio.PlayOneShot(Sound);
        return true;
    }
}
