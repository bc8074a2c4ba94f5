namespace Wuvi.Worlds.Monsters.Den;

/// <summary>A door whose compartments are gone, with all that is in them, while it is shut.</summary>
public class Door_GC : IOAnimatedDoor
{
    public override void Init()
    {
        EnableDisableGameobjectSlots = [.. Slots];
        base.Init();
    }
}
