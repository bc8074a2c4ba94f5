using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Food;

/// <summary>Food for animals only: people do not eat it, and no kitchen machine takes it.</summary>
public class IOAnimalEatableitems : IOEatableItem
{
    static readonly int[] PeoplesPlaces =
    [
        ID.COOKING_POT, ID.CHARACTER_MOUTH, ID.CHAMELEON, ID.MAT_GARDEN, ID.JUICE_MACHINE, ID.CHOPPING_PAD, ID.JUICER, ID.OVEN,
        ID.SIMPLE_PLATE, ID.FOOD_COOKER, ID.BIG_JAR, ID.TREE, ID.MAGICAL_PLANT,
    ];

    public override void Init()
    {
        base.Init();
        id = ID.EATABLE;
        onReleaseFilter.RemoveInteractors(PeoplesPlaces);
        onReleaseFilter.AddInteractors(ID.ANIMAL_MOUTH, ID.ANIMAL_BodyPart);
    }

    /// <summary>Pets' mouths and cauldrons share a number.</summary>
    public override bool GoesTo(IEntity holder) => (holder.id != ID.COLDRON || holder is IMouth) && base.GoesTo(holder);
}
