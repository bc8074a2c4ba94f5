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

    protected override void ShowState()
    {
        base.ShowState();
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

    Steps Fill(Link<IOGlass> held)
    {
        yield return Wait.Seconds(Delay);
        if (!onTap || held.Value is not { IsSelected: true } glass || !IsOverlapAABB(glass)) yield break;
        glass.FillLiquid(this, 0);
        yield return Wait.For(glass.FillIt());
    }
}
