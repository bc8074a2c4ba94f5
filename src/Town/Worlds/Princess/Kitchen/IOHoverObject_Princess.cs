namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A tool that does something once it has been moved over the edges of its target for long enough.</summary>
public class IOHoverObject_Princess : IOSObject_Princess
{
    /// <summary>Nearer to its target's middle than this part of that one's width and height, a tick does not count.</summary>
    const float Middle = 0.2f;

    /// <summary>For how many ticks it must be moved over the edges.</summary>
    public int totalCount;

    int interactorInstanceID;

    /// <summary>Ticks over the edges of the one that it is held over.</summary>
    public int count { get; set; }

    public override void OnSelected()
    {
        base.OnSelected();
        count = 0;
    }

    /// <summary>One tick over that target. Its middle does not count, so holding still does nothing.</summary>
    public virtual void OnHoverInteractee(IEntity entity, int instanceId)
    {
        if (instanceId != interactorInstanceID) (count, interactorInstanceID) = (0, instanceId);
        var way = (MainCollider.Bounds.Centre - entity.MainCollider.Bounds.Centre) / entity.MainCollider.Bounds.Size;
        if (Math.Max(Math.Abs(way.X), Math.Abs(way.Y)) < Middle) return;
        count++;
        if (count < totalCount) return;
        count = 0;
        OnHoverThisInteractee(entity);
    }

    /// <summary>What it does once it has been moved over the edges for long enough.</summary>
    public virtual void OnHoverThisInteractee(IEntity entity) { }
}
