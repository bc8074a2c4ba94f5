using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>
/// The castle's knife: it chops by itself while it is held over food. Its picture alone turns, and its box is that of the lying knife.
/// </summary>
public class IOKnife_Princess : IORotatingObj_Princess
{
    const float Level = 90, Down = 141.2f, Up = 77.66f, DegreesPerTick = 5;

    TimedTask? stroke;

    /// <summary>One whole stroke has ended since it cut or was taken: what it is held over next falls in pieces.</summary>
    public bool cut { get; private set; }

    public override void Init()
    {
        child = true;
        base.Init();
        id = ID.KNIFE;
        onReleaseFilter.AddInteractors(ID.EATABLE, ID.FOOD, ID.FRUIT);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        stroke?.Stop();
        cut = false;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        Chop(interactor);
        return base.OnHoverEnter(interactor) || IsFood(interactor);
    }

    public override bool OnHover(IEntity interactor)
    {
        Chop(interactor);
        // What has nothing left to cut must not keep the knife from what lies beside it.
        return interactor is IOEatable ? IsFood(interactor) : base.OnHover(interactor);
    }

    /// <summary>One stroke of the blade: down, up and level again.</summary>
    public Steps KnifeRotation()
    {
        for (float angle = Level; angle <= Down; angle += DegreesPerTick) yield return At(angle);
        for (float angle = Down; angle >= Up; angle -= DegreesPerTick) yield return At(angle);
        cut = true;
        SetKnifeRotation(rot);

        Wait At(float angle)
        {
            SetKnifeRotation(angle);
            return Wait.Frame;
        }
    }

    public void SetKnifeRotation(float angle) => childTransform.LocalTurn = angle;

    /// <summary>Begins a stroke, unless one is under way. For clips' events, too.</summary>
    public void SetRotation()
    {
        if (stroke is not { IsRunning: true }) stroke = Run(KnifeRotation());
    }

    /// <summary>
    /// A small child aims with the finger too, but means only what lies ready: the knife passes over much else on its way.
    /// </summary>
    protected override bool HoversByFinger(IEntity entity) => entity is IOEatable { Parent: IECuttingBoard_Princess or IEChoppingPad };

    static bool IsFood(IEntity entity) =>
        entity is IOEatableAdvanced { Cutable: true, IsThere: true } or IOFoodObject_Princess { CanBeChopped: true };

    void Chop(IEntity interactor)
    {
        if (!IsFood(interactor)) return;
        SetRotation();
        if (!cut) return;
        cut = false;
        if (interactor is IOFoodObject_Princess food) food.OnKnifeHover(this);
        else
        {
            PlaySound("knife chop");
            ((IOEatableAdvanced)interactor).ProcessCutting();
        }
    }
}
