using Wuvi.Characters.Parts;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.StoneAge;

/// <summary>A waterfall that a tap stops and starts. While it runs, whatever cup is held under it gets full.</summary>
public sealed class IEWaterFall : IOSimpleTap, INoticesHover, ILiquidFiller
{
    /// <summary>For how long a cup has to be held there before the water is in.</summary>
    internal const float Delay = 1;

    /// <summary>The colour of its water.</summary>
    public Tint liquidColor = new(0.6f, 0.87f, 0.95f);

    /// <summary>It runs. It has two states, and this is the second.</summary>
    public bool onTap => currentState == 1;

    /// <summary>What cups meet. It is there only while the water runs.</summary>
    public Collider interact => MainCollider;

    public override void Init()
    {
        base.Init();
        id = ID.WATERFALL;
        isStatic = true;
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => liquidColor;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (children.Any(child => child.IsOverlapPoint(point))) return false;
        currentState++;
        UpdateState();
        return true;
    }

    public override void UpdateState()
    {
        base.UpdateState();
        interact.Enabled = onTap;
    }

    /// <summary>The river's own cups fill themselves.</summary>
    public bool OnHoverInteractee(IObject thing)
    {
        if (thing is not IOGlass glass) return false;
        if (glass is not IOGlassStoneAge) Run(Fill(glass));
        return true;
    }

    public bool Wants(IObject thing) => onTap;

    public void OnHoverInteracteeExit() { }

    Steps Fill(IOGlass glass)
    {
        yield return Wait.Seconds(Delay);
        if (!onTap || !glass.IsSelected || !IsOverlapAABB(glass)) yield break;
        glass.FillLiquid(this, 0);
        yield return Wait.For(glass.FillIt());
    }
}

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
