namespace Wuvi.Kit.Plants;

/// <summary>A garden tool that reaches elsewhere while it is carried than it can be touched: a can is held by its handle and waters below its rose.</summary>
public abstract class ReachingTool : IOSimple
{
    /// <summary>Where it works while it is carried; left out, where it can be touched.</summary>
    public Shape? newInteracteeCollider;

    public override void OnSelected()
    {
        InteracteeCollider.shape = newInteracteeCollider ?? TouchCollider.shape;
        base.OnSelected();
    }

    public override void OnReleased()
    {
        InteracteeCollider.shape = TouchCollider.shape;
        base.OnReleased();
    }

    public override bool IsOverlapAABB(IEntity other) => InteracteeCollider.Bounds.Overlaps(other.MainCollider.Bounds);
}
