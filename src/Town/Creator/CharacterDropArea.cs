using Wuvi.Characters;

namespace Wuvi.Creator;

/// <summary>The whole view of the chamber: somebody whom the child has pulled out of the drawer flies from anywhere to her place.</summary>
public sealed class CharacterDropArea : IEntity
{
    CharacterCreatorInteractiveSystem? creatorInteractiveSystem => iSystem as CharacterCreatorInteractiveSystem;

    public override void Init() => id = ID.CHARACTER_SPAWNER;

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool Accepts(IObject thing) => creatorInteractiveSystem is { IsCreatorMode: true };

    /// <summary>Who cannot come now goes back into the drawer.</summary>
    protected override void Receive(IObject thing)
    {
        var (system, someone) = (creatorInteractiveSystem!, (CharacterBehaviour)thing);
        if (!system.SetCharacter(someone, saveData: true)) system.characterCreator.GiveBack(someone);
    }
}
