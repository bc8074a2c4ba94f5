using Wuvi.Kit.Panels;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Clinic;

/// <summary>One of the tools that clean an eye. When it has nothing left to do it is put away.</summary>
public abstract class EyeTool : IOHoverDrag
{
    /// <summary>The box that the tool never leaves.</summary>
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
