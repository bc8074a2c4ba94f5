using Wuvi.Characters;

namespace Wuvi.Creator;

/// <summary>The whole view of the chamber: somebody whom the child has pulled out of the drawer flies from anywhere to her place.</summary>
public sealed class CharacterDropArea : IEntity
{
    CharacterCreatorInteractiveSystem? creatorInteractiveSystem => iSystem as CharacterCreatorInteractiveSystem;

    public override void Init() => id = ID.CHARACTER_SPAWNER;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (creatorInteractiveSystem is not { IsCreatorMode: true } system || interactee is not CharacterBehaviour someone) return false;
        // Who cannot come now goes back into the drawer.
        if (!system.SetCharacter(someone, saveData: true)) system.characterCreator.GiveBack(someone);
        return true;
    }
}
