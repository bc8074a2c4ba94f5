using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Worlds.Cinema;

/// <summary>An odd seat: while somebody sits on it, a hidden door is open.</summary>
public sealed class IOChairToSecretDoor : IOChair
{
    /// <summary>The door that is open while somebody sits on the seat.</summary>
    [SetByScene] public Link<IOSewerDoor> secretDoor;

    public override bool Suits(IObject thing) => base.Suits(thing) && thing.IsCharacter;

    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) && thing.IsCharacter;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        secretDoor.Value?.SetTap(true);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver == child.Value) secretDoor.Value?.SetTap(false);
        base.OnChildRemoved(leaver);
    }
}
