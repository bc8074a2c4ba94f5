using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>Takes a ticket that is let go on it, and opens a door for that.</summary>
public sealed class TicketCheck : IEntity
{
    /// <summary>The door that a ticket opens.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>Heard as it takes the ticket.</summary>
    [SoundKey] public string? sound;

    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.TICKET_HOLDER;

    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        iSystem.Audio.PlayOneShot(sound);
        door.ChangeTo(1);
        this.Swallow(thing, door.MainCollider.Bounds.Centre);
    }
}
