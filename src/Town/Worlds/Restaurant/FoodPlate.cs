using Wuvi.Characters;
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

    public override bool Suits(IObject thing) => thing is IFood;

    /// <summary>It says no to toys, too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    /// <summary>Mouths open for the food on it.</summary>
    public override bool OnHoverEnter(IEntity interactor) =>
        interactor is CharacterMouth mouth ? FirstFood is { } food && mouth.OpenMouth(food) : base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) =>
        interactor is CharacterMouth mouth ? FirstFood is { } food && mouth.OpenMouth(food) : base.OnHover(interactor);

    public override bool GoesTo(IEntity holder) => holder is not CharacterMouth && base.GoesTo(holder);

    /// <summary>Whoever eats from it keeps it in a free hand.</summary>
    public override bool ActsOn(IEntity target) =>
        target is CharacterMouth mouth && FreeHandOf(mouth.character) != null;

    protected override void ActOn(IEntity target)
    {
        var mouth = (CharacterMouth)target;
        Feed(mouth);
        if (FreeHandOf(mouth.character)?.OnHandleInteractee(this) == true) Log.Info(Parent!.Name);
    }

    /// <summary>One in which it can be seen, and not behind the table.</summary>
    CharacterHand? FreeHandOf(CharacterBehaviour eater) => eater.Hands.FirstOrDefault(hand =>
        hand.Suits(this) && hand.Accepts(this) && !eater.Node.IsLostAt(hand.MiddleOf(this).AtLast, this));

    /// <summary>Whoever has no hand free only eats, and the plate goes on to what lies below.</summary>
    public override void OnReleased()
    {
        if (!StaysWhereItWas && hoverInteractor.Value is CharacterMouth mouth && !ActsOn(mouth)) Feed(mouth);
        base.OnReleased();
    }

    void Feed(CharacterMouth mouth)
    {
        if (FirstFood is { } food) mouth.OnHandleInteractee(food);
    }
}
