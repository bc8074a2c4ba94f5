using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Airport;

/// <summary>Takes a ticket that is let go on it, and opens a door for that.</summary>
public sealed class TicketCheck : IEntity
{
    /// <summary>The door.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>Heard as it takes the ticket.</summary>
    [SoundKey] public string? sound;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.TICKET_HOLDER;
        sound = iSystem.Audio.GetAudioKey(sound, "");
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.IsComingBack) return false;
        iSystem.Audio.PlayOneShot(sound);
        door.ChangeTo(1);
        this.Swallow(interactee, door.MainCollider.Bounds.Centre);
        return true;
    }
}
