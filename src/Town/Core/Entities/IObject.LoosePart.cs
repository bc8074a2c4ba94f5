namespace Wuvi.Core.Entities;

/// <summary>A component beside an object that is part of a fixed thing and can be carried all the same. It is never saved.</summary>
public interface ILoosePart
{
    /// <summary>The node under which the object hangs while nobody holds it; none when it lies about like any toy.</summary>
    Node? HomeParent { get; }

    /// <summary>The node under which it stands in the room's drawing, wherever it is now.</summary>
    Node? Origin => HomeParent;

    /// <summary>Whether the object may hover over that entity, or be offered to it.</summary>
    bool CanMeet(IEntity entity);

    /// <summary>Entities that may take the object, whatever their kind.</summary>
    IEnumerable<IEntity> TakenBy => [];

    /// <summary>It hangs where it belongs.</summary>
    bool IsInPlace => false;

    /// <summary>Sends the object back to where it belongs, for nobody takes it.</summary>
    void GoHome();
}

// A loose part never leaves the thing that it belongs to, and nothing meets what is on the other side of a panel.
public abstract partial class IObject
{
    public ILoosePart? AsLoosePart => Get<ILoosePart>();

    protected override Node UnheldParent => AsLoosePart?.HomeParent ?? base.UnheldParent;

    public virtual bool CanMeet(IEntity entity) =>
        iSystem.Foreground.Value?.Separates(Node, entity.Node) != true && AsLoosePart?.CanMeet(entity) != false
        && !(iSystem.IsRestoring ? Compartment.IsBehindShutDoor(entity.Node) : Compartment.ShutsIn(entity.Node));

}
