namespace Wuvi.Core.Holders;

/// <summary>Tells seats and hands by which point a thing wants to be held.</summary>
public sealed class RestPoint : Component
{
    /// <summary>The point by which seats and hands hold it.</summary>
    [Place] public Vector2 restPoint;

    /// <summary>How it is turned in a hand.</summary>
    public float rotationInDegrees;

    /// <summary>The point is a handle: seats ignore it, and a hand mirrors the thing where it would point at the body.</summary>
    public bool isHandle;
}

/// <summary>Tells beds by which point a character lies down.</summary>
public sealed class SleepPoint : Component
{
    /// <summary>The point by which the character lies on a bed.</summary>
    [Place] public Vector2 sleepPoint;
}

/// <summary>Tells racks, and the hands of creators, by which point a tool hangs.</summary>
public sealed class HoldPoint : Component
{
    /// <summary>The point by which the tool hangs.</summary>
    [Place] public Vector2 holdPoint;
}

/// <summary>Marks a group of things. Like all that no holder writes, they are saved loose, each at its place.</summary>
public sealed class ChildrenSerializer : IEntity
{
    public override void Init() => id = ID.CHILDREN_SERIALIZER;
}
