namespace Wuvi.Core.Entities;

// Whom it meets: what it touches, what is under the finger, and what lies below it.
public abstract partial class IObject
{
    /// <summary>Entities closer in depth than this count as side by side: of those, the nearest is asked first.</summary>
    const float SameDepth = 0.07f;

    /// <summary>While it is carried and let go: where the finger is, if it has risen above that.</summary>
    Vector2? pointedAt;

    /// <summary>Empty between casts.</summary>
    [Own] readonly List<Collider> colliders = [];

    /// <summary>The registered entities whose box it touches, in the order in which they are asked.</summary>
    public IEnumerable<IEntity> GetCastedInteractors()
    {
        Stage.Colliders.Touching(InteracteeCollider, colliders);
        colliders.RemoveAll(hit => hit.Node.IsWithin(Node) || iSystem.GetIEntityByInstanceId(hit.InstanceId) == null);
        int[] cast = [.. SortColliders().Select(hit => hit.InstanceId)];
        colliders.Clear();
        // Looked up one by one, for an earlier entity's answer may take a later one out of the scene.
        return cast.Select(iSystem.GetIEntityByInstanceId).OfType<IEntity>().Where(CanMeet);
    }

    /// <summary>What it would meet on its own level if it fell straight down at that x, the highest first.</summary>
    protected internal IEnumerable<IEntity> EntitiesBelow(float x) => Stage.Colliders.Below(new(x, Bottom), Layers.Layer_Interactable)
        .TakeWhile(hit => hit.Point.Y >= OwnFloor.bottomLimit).Select(hit => iSystem.GetIEntityByInstanceId(hit.Collider.InstanceId))
        .OfType<IEntity>()
        .Where(entity => !entity.Node.IsWithin(Node) && CanMeet(entity));

    /// <summary>What lies under the finger that carries it or lets it go, if it has risen above that.</summary>
    internal IEnumerable<IEntity> UnderFinger() => pointedAt is { } point ? EntitiesAt(point) : [];

    protected internal IEnumerable<IEntity> EntitiesAt(Vector2 point) => Stage.Colliders.At(point, Layers.Layer_Interactable)
        .Select(hit => iSystem.GetIEntityByInstanceId(hit.InstanceId)).OfType<IEntity>()
        .Where(entity => !entity.Node.IsWithin(Node) && CanMeet(entity));

    IEnumerable<Collider> SortColliders()
    {
        for (int from = 0, to; from < colliders.Count; from = to)
        {
            for (to = from + 1; to < colliders.Count && colliders[to].Node.Position.Z - colliders[to - 1].Node.Position.Z < SameDepth;)
                to++;
            foreach (var hit in colliders[from..to].OrderBy(hit => Vector3.DistanceSquared(hit.Node.Position, Position))) yield return hit;
        }
    }
}
