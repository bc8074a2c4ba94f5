using Wuvi.Characters;

namespace Wuvi.Worlds.Mall;

/// <summary>A changing room's button: whoever stands inside changes once more.</summary>
public sealed class ChangingRoomBtn_MSF : IOTapTarget
{
    /// <summary>Where people stand in the changing room.</summary>
    [Own] public IECounterStandingSurface surface = null!;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound = "button";

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(tapSound);
        if (surface.Node.First<CharacterBehaviour>() is { } inside)
        {
            Squash(-2.5f);
            if (!inside.IsMoving) surface.OnHandleInteractee(inside);
        }
        else ShowRefusal();
        return true;
    }
}
