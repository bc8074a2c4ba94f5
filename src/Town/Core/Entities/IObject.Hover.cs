namespace Wuvi.Core.Entities;

/// <summary>An entity that answers whatever is held over it, without the thing knowing of it.</summary>
public interface INoticesHover
{
    /// <summary>True begins the hovering.</summary>
    bool OnHoverInteractee(IObject thing);

    /// <summary>False ends it.</summary>
    bool Wants(IObject thing);

    void OnHoverInteracteeExit();
}

// While it is carried it hovers over one entity at most, which is asked first at the release.
public abstract partial class IObject
{
    protected Link<IEntity> hoverInteractor;

    /// <summary>A neighbour that its middle is on, and that did not want it.</summary>
    Link<IEntity> refusal;

    int hoveredAtFrame;

    /// <summary>
    /// Where it reaches while it is carried, such as a can that is held by its handle and pours from its spout; none, where it can be
    /// touched.
    /// </summary>
    protected virtual Shape? CarriedReach => null;

    public override bool IsOverlapAABB(IEntity other) =>
        CarriedReach == null ? base.IsOverlapAABB(other) : InteracteeCollider.Bounds.Overlaps(other.MainCollider.Bounds);

    /// <summary>It is picked up: from now on it meets others with <see cref="CarriedReach"/>.</summary>
    public virtual void SetNewInteracteeCollider()
    {
        if (CarriedReach is { } reach) InteracteeCollider.shape = reach;
    }

    /// <summary>It is let go: it meets others with its whole body again.</summary>
    public virtual void SetDefaultInteracteeCollider()
    {
        if (CarriedReach != null) InteracteeCollider.shape = TouchCollider.shape;
    }

    /// <summary>True makes the entity the one that it hovers over.</summary>
    public virtual bool OnHoverEnter(IEntity interactor) => interactor is INoticesHover host && host.OnHoverInteractee(this);

    /// <summary>False ends the hovering.</summary>
    public virtual bool OnHover(IEntity interactor) => interactor is not INoticesHover host || host.Wants(this);

    public virtual void OnHoverExit(IEntity interactor) => (interactor as INoticesHover)?.OnHoverInteracteeExit();

    /// <summary>
    /// True when it also hovers over that entity while only the finger is on it: it rides above that, and a small child aims with either.
    /// Seats, hands and the like would take it from a table for that, and a spring has to be above it.
    /// </summary>
    protected virtual bool HoversByFinger(IEntity entity) =>
        this is not IInhabitant && entity is not INoticesHover && !IFilter.Everyday.Contains(entity.id);

    /// <summary>At every step under a finger: <see cref="OnMoved"/> asks for it.</summary>
    void ChooseHover()
    {
        IEntity? neighbour = null;
        if (hoverInteractor.Value is { } hovered)
        {
            neighbour = NeighbourBelow(hovered);
            // While the view scrolls it moves twice in a tick, and tools count how long they are held.
            if (neighbour == null && IsStillOver(hovered) && (hoveredAtFrame == Stage.Frame || OnHover(hovered)))
            {
                hoveredAtFrame = Stage.Frame;
                return;
            }
            OnHoverExit(hovered);
        }
        IEntity[] first = neighbour == null ? [] : [neighbour];
        hoverInteractor = first.Concat(GetCastedInteractors()).Concat(UnderPointer().Where(HoversByFinger))
            .FirstOrDefault(entity => onReleaseFilter.IsMatch(entity.id) && OnHoverEnter(entity));
        if (neighbour != null && hoverInteractor.Value != neighbour) refusal = neighbour;
    }

    /// <summary>Of two of a kind that lie side by side, the one that its middle is on counts, and not the one that it met first.</summary>
    IEntity? NeighbourBelow(IEntity hovered)
    {
        var middle = InteracteeCollider.Bounds.Centre;
        if (refusal.Value?.IsOverlapPoint(middle) == false) refusal = null;
        return hovered.IsOverlapPoint(middle) || IsPointedAt(hovered) ? null
            : GetCastedInteractors().FirstOrDefault(entity => entity.id == hovered.id && entity != hovered && entity != refusal.Value
                && entity.IsOverlapPoint(middle) && IsOverlapAABB(entity));
    }

    bool IsStillOver(IEntity hovered) => IsOverlapAABB(hovered) || IsPointedAt(hovered);

    bool IsPointedAt(IEntity entity) => HoversByFinger(entity) && UnderPointer().Contains(entity);

    /// <summary>What the finger or the mouse is on, wherever that holds the thing.</summary>
    IEnumerable<IEntity> UnderPointer() => IsCarried ? EntitiesAt(HeldAt!.Value) : UnderFinger();
}
