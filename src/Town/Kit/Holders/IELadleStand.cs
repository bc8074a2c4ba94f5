namespace Wuvi.Kit.Holders;

/// <summary>A tool that can hang on a rack.</summary>
public interface HoldableLadle
{
    /// <summary>Back into the pose in which it hangs, and empty.</summary>
    void SetStartRotation();
}

/// <summary>A row of hooks for kitchen and garden tools: the free one that the finger is nearest to has the next.</summary>
public class IELadleStand : IEntity
{
    static readonly int[] Tools = [ID.LADLE, ID.SPATULA, ID.SHOVEL, ID.GRASS_CUTTER];

    /// <summary>The hooks, from the first to the last that a machine fills; a third number is the depth.</summary>
    [Place] public List<Vector3> slots = [];

    /// <summary>What hangs on each hook.</summary>
    protected List<Link<IObject>> ladles = [];

    int slot;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.LADLE_STAND;
        ladles = [.. slots.Select(_ => default(Link<IObject>))];
    }

    /// <summary>Whether a hook is free; it also finds the first that is.</summary>
    public bool IsSlotAvailable()
    {
        slot = ladles.FindIndex(tool => tool.Value == null);
        return slot >= 0;
    }

    public override bool Suits(IObject thing) => Tools.Contains(thing.id);

    public override bool Accepts(IObject thing) => IsSlotAvailable();

    protected override void Receive(IObject thing)
    {
        IsSlotAvailable();
        int hook = thing.IsOnlyTouched ? NearestFreeSlot(thing)
            : thing.HeldAt is { } finger ? NearestFreeSlot(Node.ToLocal(new Vector3(finger, 0)).X)
            : slot;
        thing.MoveTo(Hang(thing, hook), isLocal: true);
    }

    public override void PutBack(IObject thing) => thing.LocalPosition = Hang(thing, NearestFreeSlot(thing));

    /// <summary>Hangs a tool on a hook, and answers its place there.</summary>
    Vector3 Hang(IObject thing, int hook)
    {
        thing.SetParent(this);
        ladles[hook] = thing;
        (thing as HoldableLadle)?.SetStartRotation();
        thing.LocalRotationLerped = 0;
        return slots[hook] - new Vector3(thing.Get<HoldPoint>()?.holdPoint ?? default, 0);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        int place = ladles.FindIndex(tool => tool.Value == child);
        if (place >= 0) ladles[place] = default;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        Log.Info($"{Name} ToJSON()");
        return node.WithChildren(this);
    }

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    /// <summary>At the next visit, or after a mere touch, each tool hangs where it hung.</summary>
    int NearestFreeSlot(IObject tool) => NearestFreeSlot(Node.ToLocal(tool.Position).X + (tool.Get<HoldPoint>()?.holdPoint.X ?? 0));

    int NearestFreeSlot(float x) =>
        Enumerable.Range(0, slots.Count).Where(place => ladles[place].Value == null).MinBy(place => Math.Abs(slots[place].X - x));

    protected override void Check(SettingsCheck check)
    {
        if (slots.Count == 0) check.Mistake(nameof(slots), "say where its hooks are");
    }
}
