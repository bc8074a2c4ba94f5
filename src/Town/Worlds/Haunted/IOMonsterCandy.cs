using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Haunted;

/// <summary>A sweet for the monster machine. People like it as well.</summary>
public sealed class IOMonsterCandy : IOMouthful, IFood
{
    /// <summary>Its flavour: 1, 2 or 3 in the machine's recipes.</summary>
    public int candyID;

    /// <summary>The colour of its crumbs.</summary>
    public Tint crumbs = CharacterMouth.Biscuit;

    public Tint Crumbs => crumbs;

    public override void Init()
    {
        base.Init();
        id = ID.MONSTER_CANDY;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.BASKET, ID.CHARACTER_MOUTH, ID.WALL, ID.ANIMAL_BodyPart);
    }
}
