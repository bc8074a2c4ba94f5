using Wuvi.Palette;

namespace Wuvi.Creator;

/// <summary>In the chamber fingers reach only its buttons and the drawer of people.</summary>
public sealed class CharacterCreatorInputSystem(CharacterCreatorInteractiveSystem creatorInteractiveSystem)
    : IInputSystem(creatorInteractiveSystem)
{
    public override IEnumerable<IObject> OverlappingListeners(Vector2 point) =>
        base.OverlappingListeners(point).Where(thing => !creatorInteractiveSystem.IsCreatorMode || thing is CharacterPalette);
}
