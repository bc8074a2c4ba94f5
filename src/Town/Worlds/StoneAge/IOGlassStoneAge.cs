using Wuvi.Characters.Parts;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.StoneAge;

/// <summary>A cup of stone. A moment under the waterfall fills it, and it is drunk in one go.</summary>
public sealed class IOGlassStoneAge : IOGlass
{
    /// <summary>The water's colour.</summary>
    public Tint liquidColor = new(0.6f, 0.87f, 0.95f);

    TimedTask? filling, drinking;

    public SpriteRenderer fillerGlass => fillerRenderer;

    bool IsFullOfWater => isFilled && fillerGlass.tint == liquidColor;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.WATERFALL);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        bool isWanted = base.OnHoverEnter(interactor);
        if (isWanted) Begin(interactor);
        return isWanted;
    }

    public override bool OnHover(IEntity interactor)
    {
        bool isWanted = base.OnHover(interactor);
        if (isWanted) Begin(interactor);
        return isWanted;
    }

    /// <summary>A cup that is only carried past stays empty.</summary>
    public Steps fill()
    {
        yield return Wait.Seconds(IEWaterFall.Delay);
        if (hoverInteractor.Value is not IEWaterFall) yield break;
        fillerGlass.tint = liquidColor;
        yield return Wait.For(FillIt());
    }

    void Begin(IEntity interactor)
    {
        if (interactor is IEWaterFall && !IsFullOfWater && filling is not { IsRunning: true }) filling = Run(fill());
        if (interactor is IMouth && drinking is not { IsRunning: true }) drinking = Run(OnDrink(interactor));
    }
}
