namespace Wuvi.Worlds.Gym;

/// <summary>People exercise on it, and it keeps what is laid there. A while after each it sighs with relief.</summary>
public sealed class YogaMat_GY : IEGroundSurface
{
    const float SecondsToRelief = 3;

    /// <summary>The sigh of relief.</summary>
    [SoundKey] public string reliefSound = "";

    public override Aim Aim => Aim.At;

    /// <summary>It never says no: what it does not take stands before it.</summary>
    public override bool SeemsToTake(IObject thing) => false;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        Run(AfterExcercise());
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as Characters.CharacterBehaviour)?.SetTriggerForRandomIdleAnim();
    }

    public Steps AfterExcercise()
    {
        yield return Wait.Seconds(SecondsToRelief);
        iSystem.Audio.PlayOneShot(reliefSound);
    }
}
