using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Restaurant;

/// <summary>A plate to eat from: held to a mouth, it feeds the first food on it, and then stays in a hand.</summary>
public sealed class FoodPlate : IOBasket
{
    IOEatable? FirstFood => Child.OfType<IOEatable>().FirstOrDefault();

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.SIMPLE);
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override bool Suits(IObject thing) => thing is IFood && base.Suits(thing);

    public override bool OnHandleInteractee(IObject interactee) => interactee is IFood && base.OnHandleInteractee(interactee);

    /// <summary>Mouths open for the food on it.</summary>
    public override bool OnHoverEnter(IEntity interactor) =>
        interactor is CharacterMouth mouth ? FirstFood is { } food && mouth.OpenMouth(food) : base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) =>
        interactor is CharacterMouth mouth ? FirstFood is { } food && mouth.OpenMouth(food) : base.OnHover(interactor);

    /// <summary>Whoever has no hand free only eats, and the plate goes on to what lies below.</summary>
    public override bool OnHandleInteractor(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHandleInteractor(interactor);
        if (FirstFood is { } food) mouth.OnHandleInteractee(food);
        if (!mouth.character.Hands.Any(hand => hand.OnHandleInteractee(this))) return false;
        Log.Info(Parent!.Name);
        return true;
    }
}
