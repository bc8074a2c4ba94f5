using Wuvi.Kit.Care;
using Wuvi.Kit.Panels;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Clinic;

/// <summary>One of the tools that clean an eye. When it has nothing left to do it is put away.</summary>
public abstract class EyeTool : IOHoverDrag
{
    /// <summary>It stays within this box.</summary>
    [Own] public Collider scrollingarea = null!;

    public event Action? Done;

    /// <summary>Its picture, which is gone when it has done its part.</summary>
    public SpriteRenderer disable => Get<SpriteRenderer>()!;

    public bool IsDone => !disable.Node.ActiveSelf;

    [field: Own]
    protected Node panel => field ??= Node.GetAbove<GamePanel>()!.Node;

    protected abstract bool HasWorkLeft { get; }

    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(interactorID);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!HasWorkLeft) Invoke();
    }

    public override Vector3 OnPositionUpdate(Vector3 position) =>
        base.OnPositionUpdate(IsSelected ? scrollingarea.Bounds.Nearest(position) : position);

    /// <summary>What has gone makes room for the next.</summary>
    public override bool OnHover(IEntity interactor) => interactor.Node.ActiveSelf && base.OnHover(interactor);

    /// <summary>It has done its part.</summary>
    public void Invoke()
    {
        PlaySound("shine");
        Node.Show(false);
        Done?.Invoke();
    }
}

/// <summary>A lamp whose green ray clears red veins and germs.</summary>
public sealed class IOLaser : EyeTool
{
    /// <summary>The ray, seen while a finger holds the lamp.</summary>
    [Own] public Node laser = null!;

    /// <summary>Shines at the lamp's place for as long as there is something to do.</summary>
    [Own] public Node greenlight = null!;

    protected override bool HasWorkLeft => panel.First<IORedVeins>() != null || panel.First<IOGerms>() != null;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.GERMS);
        laser.Show(false);
        Done += () => greenlight.Show(false);
    }

    public override void OnSelected()
    {
        laser.Show(true);
        base.OnSelected();
    }

    public override void OnReleased()
    {
        laser.Show(false);
        base.OnReleased();
    }

    /// <summary>Ready for another eye.</summary>
    public void laserinitialization()
    {
        // It was still in a hand when it was put away.
        laser.Show(false);
        Node.Show(true);
        greenlight.Show(true);
    }

    protected override void InitID() => (selfID, interactorID) = (ID.LASERBEAM, ID.REDVEINS);

    protected override bool WorksOn(IEntity entity) => entity is IORedVeins or IOGerms;
}

/// <summary>A cotton bud, which rubs white crumbs away.</summary>
public sealed class CottonBud : EyeTool
{
    protected override bool HasWorkLeft => panel.First<IOWhitespot>() != null;

    /// <summary>Ready for another eye.</summary>
    public void budinitizalization() => Node.Show(true);

    protected override void InitID() => (selfID, interactorID) = (ID.LASERBEAM, ID.WHITESPOT);
}

/// <summary>Something in an eye that fades while its tool is held over it, and is gone when only a trace is left.</summary>
public abstract class EyeSpot : IOHoverModify
{
    const float TooFaintToSee = 0.35f;

    float alpha = 1;

    [field: Own]
    SpriteRenderer picture => field ??= Node.GetBelow<SpriteRenderer>(includeInactive: true)!;

    public override bool WantsWork => Node.ActiveSelf;

    protected abstract float FadesPerTick { get; }

    protected abstract float Trace { get; }

    public void Appear()
    {
        picture.tint = Tint.White.Faded(alpha = 1);
        Node.Show(true);
    }

    protected override Steps Change()
    {
        while (alpha > Trace)
        {
            yield return Wait.Frame;
            picture.tint = Tint.White.Faded(alpha -= FadesPerTick);
        }
        Node.Show(false);
    }

    protected override void OnLeftAlone()
    {
        if (alpha < TooFaintToSee && Node.ActiveInTree) Run(Change());
    }
}

/// <summary>A red vein.</summary>
public sealed class IORedVeins : EyeSpot
{
    protected override float FadesPerTick => 0.1f;

    protected override float Trace => 0.5f;

    protected override void InitID() => (selfID, isStatic) = (ID.REDVEINS, true);
}

/// <summary>A white crumb of sleep.</summary>
public sealed class IOWhitespot : EyeSpot
{
    protected override float FadesPerTick => 0.05f;

    protected override float Trace => 0.15f;

    protected override void InitID() => (selfID, isStatic) = (ID.WHITESPOT, true);
}
