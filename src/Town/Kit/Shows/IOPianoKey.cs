namespace Wuvi.Kit.Shows;

/// <summary>A key that sounds as soon as a finger is on it, and whose neighbours sound as that finger runs over them.</summary>
public sealed class IOPianoKey : IOSimpleTap
{
    /// <summary>For each finger that came down on this key, the one that it is on now; none between keys.</summary>
    readonly Dictionary<int, Link<IOPianoKey>> fingers = [];

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        fingers[pointerId] = this;
        Sound(point, pointerId);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (!fingers.TryGetValue(pointerId, out var before)) return null;
        var now = Node.Parent!.Children.Select(node => node.Get<IOPianoKey>())
            .FirstOrDefault(key => key?.TouchCollider.Contains(point) == true);
        fingers[pointerId] = now;
        if (now != before.Value) now?.Sound(point, pointerId);
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId) => fingers.Remove(pointerId) ? this : null;

    /// <summary>It has sounded when the finger came down.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => true;

    void Sound(Vector2 point, int pointerId) => base.OnTap(point, pointerId);
}
