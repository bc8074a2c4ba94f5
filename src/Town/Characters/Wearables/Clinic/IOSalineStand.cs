namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>Holds one pack, and has chamber, tube and arm band only then. Its clip is "anim1" while it drips and else "anim0".</summary>
public sealed class IOSalineStand : IObject
{
    const float BeforeFoot = 0.1f;

    /// <summary>The hook; a third number is the depth of the pack.</summary>
    [Place] public Vector3 salinePoint;

    /// <summary>The arm band that comes with a pack.</summary>
    [Own] public IOSlineBand bands = null!;

    /// <summary>Hangs from a pack, and lets it drip into the tube.</summary>
    [Own] public Node chamber = null!;

    /// <summary>The tube that leads from the pack to an arm.</summary>
    [Own] public Tether rope = null!;

    Link<IOSalinePack> pack;
    TimedTask? salining;

    public IOSalinePack? saline => pack;

    public override bool SavesItsParts => true;

    public override void Init()
    {
        id = ID.SALINESTAND;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(
            ID.DELETE, ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.BOUNDARIES, ID.DUSTBIN, ID.CONVEYOR_BELT, ID.GAP,
            ID.TRASH, ID.LUGGAGECARRIER, ID.SALINEPACK);
        bands.SetISystem(iSystem);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (saline == null) rope.SendHome();
        bands.Node.SetActive(saline != null);
        chamber.Show(saline != null);

        bool drips = bands.IsWorn && saline is { HasLiquid: true };
        if (!drips) salining?.Stop();
        else if (salining is not { IsRunning: true }) salining = Run(saline!.DecrasingLiquid());
        Get<Animator>()?.Play(drips ? "anim1" : "anim0");
    }

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is IOSalinePack;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        var fresh = (IOSalinePack)thing;
        if (saline is { } old)
        {
            old.SetParent(null);
            DropAtFoot(old);
        }
        fresh.SetParent(this);
        pack = fresh;
        fresh.MoveTo(salinePoint - new Vector3(fresh.hangingPoint, 0), isLocal: true);
    }

    public override bool Obstructs(IObject thing) =>
        thing is not (IOSalineStand or ITethered) && !thing.ReachesBelow(Bottom) && !IsSelected && !IsMoving;

    protected override void SendAway(IObject thing) => DropAtFoot(thing);

    public override void OnChildRemoved(IEntity child)
    {
        if (child != saline) return;
        Log.Info($"saline removed {child.Name}");
        pack = null;
        salining?.Stop();
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        node["children"] = saline is { } hanging ? new JsonArray(hanging.ToJSON()) : [];
        return rope.NoteWearer(node);
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) iSystem.RestoreHeld(item, PutBack);
        rope.RecallWearer(node);
    }

    void DropAtFoot(IObject thing) => OwnFloor.LetFall(thing, Bottom - BeforeFoot);
}
