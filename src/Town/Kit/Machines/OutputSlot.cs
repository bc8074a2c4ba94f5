namespace Wuvi.Kit.Machines;

/// <summary>
/// Where a machine gives one thing at a time. The thing is the machine's child until it is taken, and is saved here.
/// Whether the slot is free is never remembered but looked up, so nothing that happens to the thing or the work can jam the machine.
/// </summary>
public sealed class OutputSlot : IEntity
{
    /// <summary>The depth of the thing, from this node.</summary>
    public float depth = -1;

    Link<IObject> given;
    TimedTask? work;

    /// <summary>What lies in it.</summary>
    public IObject? Thing => given.Value is { Node.ActiveSelf: true } thing && thing.Node.Parent == Node ? thing : null;

    public bool IsFree => Thing == null && work is not { IsRunning: true };

    /// <summary>Whether its thing was taken with a tap there. Such a tap goes on to the machine, but does not ask for the next.</summary>
    public bool WasEmptiedAt(Vector2 point) => Thing == null && given.Value?.TouchCollider.Reaches(point) == true;

    /// <summary>The height and depth, in the machine's space, onto which things drop; without one they stay at this node.</summary>
    public Vector3? BaseLine { get; set; }

    IEntity Machine => Node.Parent!.GetAbove<IEntity>()!;

    public override void Init() => MainCollider.Enabled = false;

    /// <summary>It has one place.</summary>
    public override float NearestX(IObject thing, float wished) => Node.Position.X;

    /// <summary>
    /// Starts the steps that end in <see cref="Give"/>. While it is busy or full, the machine says no instead. A child who leaves meanwhile
    /// finds the thing at the next visit: the room waits for it behind the curtain.
    /// </summary>
    public bool TryStart(Steps making)
    {
        bool isFree = IsFree;
        if (isFree) work = Run(Work(making));
        else Machine.ShowRefusal();
        return isFree;
    }

    /// <summary>Waits while a machine works, as long as somebody watches. Behind the curtain that is over at once.</summary>
    public Wait Working(float seconds) => Wait.Until(() => Stage.IsHurrying, seconds);

    /// <summary>Makes the thing. No finger gets it for the first seconds, while it is still coming out.</summary>
    public IObject Give(Template template, float untouchableFor = 0)
    {
        var thing = this.Produce(template, Node.Position + depth * Vector3.UnitZ);
        Hold(thing);
        if (BaseLine is { } line && Machine.Node.ToWorld(line) is var tray) this.LetFallTo(thing, Line.ByAge(thing, tray.Y, tray.Z, Node));
        if (untouchableFor > 0) Run(KeepFingersOff(thing, untouchableFor));
        return thing;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        return node.WithChild(Thing);
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, PutBack);
    }

    Steps Work(Steps making)
    {
        var room = iSystem;
        room.BusyMachines++;
        try
        {
            yield return Wait.For(making);
        }
        finally
        {
            room.BusyMachines--;
        }
    }

    static Steps KeepFingersOff(Link<IObject> thing, float seconds)
    {
        try
        {
            thing.Value!.TouchCollider.Enabled = false;
            yield return Wait.Seconds(seconds);
        }
        finally
        {
            thing.Value?.TouchCollider.Enabled = true;
        }
    }

    void Hold(IObject thing)
    {
        given = thing;
        thing.SetParent(Machine, Node);
    }

    /// <summary>To where it comes to rest, for it may have been saved on its way.</summary>
    public override void PutBack(IObject thing)
    {
        Hold(thing);
        thing.LocalPosition = depth * Vector3.UnitZ;
        if (BaseLine is not { } line) return;
        var floor = Machine.Node.ToWorld(line);
        thing.Position = thing.PositionAfterSettingBottom(floor.Y).SetZ(floor.Z);
    }
}
