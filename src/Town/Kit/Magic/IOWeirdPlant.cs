using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Magic;

/// <summary>A plant that opens at a tap. Only then can its fruit be taken; it shuts behind that, and another one grows.</summary>
public sealed class IOWeirdPlant : IOSimpleTap
{
    const float SecondsToGrow = 1;

    /// <summary>The fruit that it bears.</summary>
    public Template fruit = null!;

    /// <summary>Where the fruit's pivot is; a third number is its depth.</summary>
    [Place] public Vector3 restPoint;

    Link<IObject> child;
    TimedTask? growing;

    bool IsOpen => currentState == 1;

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    public override void OnRoomReady() => UpdateState();

    /// <summary>While it is open, a tap is meant for the fruit.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => !IsOpen && base.OnTap(point, pointerId);

    protected override void ShowState()
    {
        base.ShowState();
        if (child.Value is { } grown) grown.ToggleAllColliders(IsOpen);
        else if (iSystem.IsReady && growing is not { IsRunning: true }) growing = Run(Grow());
    }

    public override bool Suits(IObject thing) => thing.PrefabGuid == fruit.Guid;

    /// <summary>A scene may bring the first fruit, but no child hangs one up again.</summary>
    public override bool Accepts(IObject thing) => child.Value == null && thing.HeldAt == null;

    /// <summary>It counts as one that has grown here.</summary>
    protected override void Receive(IObject thing)
    {
        (thing as IOSimple)?.MarkAsMade();
        Bear(thing);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver == child.Value) child = null;
        currentState = 0;
        UpdateState();
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(child.Value)!.AsObject();

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, Bear);
        base.FromJSON(node);
    }

    void Bear(IObject grown)
    {
        child = grown;
        grown.SetParent(this);
        (grown.LocalPosition, grown.LocalRotation) = (restPoint, 0);
        grown.ToggleAllColliders(IsOpen);
    }

    Steps Grow()
    {
        yield return Wait.Seconds(SecondsToGrow);
        if (child.Value == null) Bear(this.Produce(fruit, Node.ToWorld(restPoint)));
    }
}
