namespace Wuvi.Worlds.Castle.Yard;

/// <summary>
/// A heavy door. Each tap pushes it one step further, and left alone it slides back step by step; quite open it stays, until a tap sends it
/// back. It has one step more than states: 0 is shut, "totalStates" open.
/// </summary>
public sealed class IOSlidingDoor : IOSimpleTap, IShuts, IPuzzleLock
{
    const float SecondsUntilOpenShape = 5, SecondsOfLastTaps = 1, SecondsOfHint = 8, Glide = 0.25f;

    /// <summary>Where the door part is when it is open and shut. Only the difference counts.</summary>
    [Span] public float opendoorXpos, closedoorXpos;

    /// <summary>How high the door part is when it is open, and when it is shut.</summary>
    [Place] public float opendoorYpos, closedoorYpos;

    /// <summary>The part that slides.</summary>
    [Own] public Node doorobj = null!;

    /// <summary>Where the open door is tapped.</summary>
    public Shape? opendoorcollider;

    /// <summary>Shown only while it is open.</summary>
    [Own] public Node? opendoorimage;

    /// <summary>Shows for a while how it is opened, whenever it has slid back.</summary>
    [Own] public Node? hint;

    /// <summary>What is behind it: shelves, on which nothing can be touched until it is open.</summary>
    [Own] public List<Node> Slots = [];

    /// <summary>Seconds until it slides back by a step.</summary>
    public float startingtime = 0.3f;

    /// <summary>Heard when it is open, and at every other step.</summary>
    [SoundKey] public string? dooropenSound, doorcloseSound;

    readonly List<Vector3> currentdoorpos = [];
    float time;
    double openedAt, hintsUntil;

    public bool isdoorclosed { get; private set; } = true;

    public override bool IsAtRest => base.IsAtRest && (currentState == 0 || IsOpen);

    bool IShuts.IsShut => !IsOpen;

    bool IsOpen => currentState == totalStates;

    /// <summary>Where what is let go against it comes down.</summary>
    protected override float FootOfFront => Math.Min(Bottom, OwnFloor.Top);

    public override void Init()
    {
        var way = new Vector3(opendoorXpos - closedoorXpos, opendoorYpos - closedoorYpos, 0);
        for (int step = 0; step <= totalStates; step++) currentdoorpos.Add(doorobj.LocalPosition + way * step / Math.Max(totalStates, 1));
        Log.Info($"Diff {way / Math.Max(totalStates, 1)}, start {currentdoorpos[0]}");
        base.Init();
        time = startingtime;
        opendoorimage?.Show(false);
        foreach (var slot in Slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        LateExec(() => EnableDisableInteraction(IsOpen), Wait.Seconds(0.1f));
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (currentState > totalStates) return false;
        if (IsOpen && Slots.Exists(slot => slot.HasThingAt(point))) return false;
        time = startingtime;
        if (IsOpen)
        {
            // The last of many quick taps still belong to the opening.
            if (Stage.Time < openedAt + SecondsOfLastTaps) return true;
            currentState = totalStates - 2;
        }
        Step();
        return true;
    }

    void IPuzzleLock.Solve()
    {
        if (IsOpen) return;
        currentState = totalStates - 1;
        Step();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        time -= Stage.TickSeconds;
        if (time < 0 && currentState > 0 && !IsOpen)
        {
            currentState--;
            time = startingtime;
            hintsUntil = Stage.Time + SecondsOfHint;
        }
        hint?.Show(!IsOpen && Stage.Time < hintsUntil);
        var way = currentdoorpos[currentState] - doorobj.LocalPosition;
        if (way == Vector3.Zero) return;
        doorobj.LocalPosition = way.Length() < Collider.Slack ? currentdoorpos[currentState] : doorobj.LocalPosition + way * Glide;
    }

    public override bool Obstructs(IObject thing) => !IsOpen && !thing.ReachesBelow(FootOfFront);

    /// <summary>Switches what is behind it on or off, one tick later.</summary>
    public void EnableDisableInteraction(bool on)
    {
        foreach (var slot in Slots)
            LateExec(() =>
            {
                slot.GetOrAddComponent<Compartment>().SetOpen(on);
                isdoorclosed = !on;
                opendoorimage?.Show(on);
            }, Wait.Frame);
    }

    /// <summary>Its steps are no looks that follow each other in a round: there is none after the last.</summary>
    public override void UpdateState()
    {
        currentState = Math.Clamp(currentState, 0, totalStates);
        time = startingtime;
        EnableDisableInteraction(IsOpen);
        AnnounceState();
    }

    /// <summary>Half open it would have slid back by now.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (!IsOpen) currentState = 0;
        doorobj.LocalPosition = currentdoorpos[currentState];
        if (IsOpen) TakeOpenShape();
        EnableDisableInteraction(IsOpen);
    }

    protected override void Check(SettingsCheck check)
    {
        if (totalStates < 1) check.Mistake(nameof(totalStates), "it needs at least one step");
    }

    void Step()
    {
        currentState++;
        if (IsOpen)
        {
            openedAt = Stage.Time;
            LateExec(TakeOpenShape, Wait.Seconds(SecondsUntilOpenShape));
        }
        else MoveTouchArea(null);
        iSystem.Audio.PlayOneShot(IsOpen ? dooropenSound : doorcloseSound);
        EnableDisableInteraction(IsOpen);
        AnnounceState();
    }

    void TakeOpenShape()
    {
        if (IsOpen) MoveTouchArea(opendoorcollider);
    }
}
