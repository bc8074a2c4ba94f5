using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Castle.Yard;

/// <summary>The animal's bowl. It is drunk from for as long as it is held to the mouth, and fills itself again every half minute.</summary>
public sealed class IOAnimalDrink : IOGlass
{
    const float SecondsToRefill = 30;

    /// <summary>The colour of what is in the bowl.</summary>
    public Tint autofillcolor = Tint.White;

    public override void Init()
    {
        base.Init();
        id = ID.ANIMAL_DRINK;
        onReleaseFilter.AddInteractors(ID.ANIMAL_BodyPart);
        (fillerRenderer.tint, Level) = (autofillcolor, 1);
        Run(Autofill());
    }

    public Steps Autofill()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsToRefill);
            Log.Info("Autofill");
            if (Level >= 1) continue;
            fillerRenderer.tint = autofillcolor;
            yield return Wait.For(FillIt());
        }
    }

    public override bool OnHoverEnter(IEntity interactor) => IsMouth(interactor) && LetDrink();

    public override bool OnHover(IEntity interactor) => IsMouth(interactor) && LetDrink();

    protected override bool HoversByFinger(IEntity entity) => IsMouth(entity);

    bool LetDrink()
    {
        if (Level > 0) DrinkIt();
        return true;
    }

    static bool IsMouth(IEntity entity) => entity is IOAnimalBodyPart { animalBodyPart: BodyPart.MOUTH };
}
