using Wuvi.Characters;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>A changing room's button: whoever stands inside changes once more.</summary>
public sealed class ChangingRoomBtn_MSF : TapButton
{
    /// <summary>Where people stand in the changing room.</summary>
    [Own] public IECounterStandingSurface surface = null!;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound = "button";

    protected override string? TapSound => tapSound;

    protected override void Press()
    {
        if (surface.Node.First<CharacterBehaviour>() is not { } inside) ShowRefusal();
        else if (!inside.IsMoving) surface.OnHandleInteractee(inside);
    }
}
