using Wuvi.Characters;
using Wuvi.Characters.Wearables.Clinic;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Ways;
using Wuvi.Palette;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// Takes a bed on wheels into its back. With somebody at the wheel and its door shut it drives off, and brings a patient for an empty
/// bed.
/// </summary>
public sealed class IOAmbulance : IOTapTarget, IShuts, IComesHome, IRunsUntilStopped
{
    const string StateKey = "state", AwayKey = "away";
    const float LoadedPerTick = 5 * Stage.TickSeconds, OutwardPerSecond = 0.3f, HomewardPerSecond = 1, LockSeconds = 1, FarAway = 0.25f;
    const float BetweenHops = 2.5f, HopSeconds = 0.5f, HopHeight = 0.22f;

    /// <summary>From where it is parked to the far end of its drive, which lies to the left.</summary>
    [Span] public Vector2 ends;

    /// <summary>Wheels, lamps and whatever else plays "anim0" while it drives and "anim1" when it is back.</summary>
    public Links<Animator> anotherAnimToPlay = new();

    /// <summary>Where a loaded bed comes to rest.</summary>
    [Place] public Vector3 bedRestPoint;

    /// <summary>The driver's seat, which must be taken for a drive.</summary>
    [Own] public IOChair ioChair = null!;

    /// <summary>The oxygen mask that hangs in it.</summary>
    [Own] public IOOxygenMask? mask;

    /// <summary>Its door: state 0 is shut, 1 open.</summary>
    [Own] public IOAnimatedDoor frontDoor = null!;

    /// <summary>Pictures of what it still needs before it drives, one after the other.</summary>
    [Own] public Node? wantsBed, wantsDriver, wantsDoor;

    /// <summary>
    /// Larger pictures above it of the bed or driver that it needs, while it stands there shut or somebody waits at the wheel.
    /// </summary>
    [Own] public Node? thinksOfBed, thinksOfDriver;

    /// <summary>The bed that it has in it when a visit begins and the child has wheeled all beds out of the room.</summary>
    public Template? spareBed;

    /// <summary>Who may be waiting for it.</summary>
    public List<string> characterGuid = [];

    /// <summary>Heard all the way, softly from afar.</summary>
    [SoundKey] public string? siren;

    Link<IOHospitalBed> bed;
    TimedTask? drive, unlocking, beckoning;
    [Own] Compartment inside = null!;
    [Own] AudioSource voice = null!;
    Vector3 starts;
    bool isLocked, hasToArrive, wasShut;

    /// <summary>It is on its way.</summary>
    public bool isGoing => drive is { IsRunning: true };

    public override Aim Aim => Aim.At;

    public override bool IsHolder => true;

    /// <summary>From a second after it has started until a second after it is back, nobody gets at the load.</summary>
    bool IShuts.IsShut => isLocked;

    Vector3 IComesHome.WayHome => isGoing ? starts - Node.LocalPosition : default;

    IEBed? ieBed => bed.Value?.bed;

    bool NeedsPatient => ieBed?.IsCharacterPresent() == false;

    public override void Init()
    {
        (id, isStatic, starts) = (ID.AMBULANCE, true, Node.LocalPosition);
        (inside = Node.GetOrAddComponent<Compartment>()).Door = new(this);
        voice = Node.Add<AudioSource>();
        PlayOtherAnimation(1);
    }

    public override bool Suits(IObject thing) => thing is IOHospitalBed;

    public override bool Accepts(IObject thing) => bed.Value == null && !isGoing;

    /// <summary>It says no to a wheelchair or a trolley.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IWheeled;

    protected override void Receive(IObject thing)
    {
        Load((IOHospitalBed)thing);
        thing.MoveTo(bedRestPoint, new LerpFunction(Easing.Linear, LoadedPerTick), isLocal: true);
    }

    public override void PutBack(IObject thing)
    {
        Load((IOHospitalBed)thing);
        thing.LocalPosition = bedRestPoint;
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child != bed.Value) return;
        Fold(bed.Value!, false);
        bed = null;
    }

    public override void OnRoomReady()
    {
        BringSpareBed();
        if (hasToArrive) ArriveAtOnce();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (isGoing) voice.volume = float.Lerp(1, FarAway, (Node.LocalPosition - starts).Length() / ends.Length());
        ShowWishes();
        bool isShut = frontDoor.CurrentState == 0, hasJustBeenShut = isShut && !wasShut;
        wasShut = isShut;
        if (isGoing) return;
        if (ioChair.ISChild() && bed.Value != null && isShut) drive = Run(AmbulanceGo());
        else if (hasJustBeenShut) (bed.Value == null ? wantsBed : wantsDriver)?.SayNo();
    }

    public void PlayOtherAnimation(int state)
    {
        foreach (var part in anotherAnimToPlay) part.Play($"anim{state}");
    }

    /// <summary>
    /// One of those who may be waiting, or else the first in the drawer. Whom the child has put into some room stays there.
    /// </summary>
    public string? CheckingCharacter()
    {
        for (int tries = 2 * characterGuid.Count; tries > 0; tries--)
            if (characterGuid.GetRandomElement() is var guid && !ISystemTab.IsAnywhere(guid)) return guid;
        return iSystem.gameplay.palette is not { } palette ? null : palette.Waiting(palette.database.GetTab(TabType.All))
            .FirstOrDefault(guid => !ISystemTab.IsAnywhere(guid) && AssetLoader.instance.LoadAssetByGUID<CharacterBehaviour>(guid) != null);
    }

    /// <summary>Whoever wears the mask gives it back before the drive.</summary>
    public void CheckingMask() => mask?.Tether?.SendHome();

    /// <summary>Found again, it is back from wherever it was, and has brought whom it was sent for.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        node[StateKey] = isGoing ? "1" : $"{frontDoor.CurrentState}";
        if (isGoing) node[AwayKey] = true;
        node["children"] = bed.Value?.ToJSONSafely() is { } load ? new JsonArray(load) : [];
        return mask?.Tether?.NoteWearer(node) ?? node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) iSystem.RestoreHeld(item, PutBack);
        hasToArrive = node.Flag(AwayKey);
        mask?.Tether?.RecallWearer(node);
        if (node.Number(StateKey) is { } state) frontDoor.ChangeTo((int)state);
    }

    void IRunsUntilStopped.Stop()
    {
        if (isGoing) ArriveAtOnce();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (ends.X >= 0) check.Mistake(nameof(ends), "it drives off to the left, so this begins with a minus");
        if (characterGuid.Count == 0) check.Mistake(nameof(characterGuid), "name those whom it may fetch");
    }

    void ShowWishes()
    {
        bool hasBed = bed.Value != null, hasDriver = ioChair.ISChild(), waits = !isGoing && (hasDriver || frontDoor.CurrentState == 0);
        wantsBed?.Show(!hasBed);
        wantsDriver?.Show(hasBed && !hasDriver);
        wantsDoor?.Show(hasDriver && NeedsPatient && !isGoing && frontDoor.CurrentState != 0);
        thinksOfBed?.Show(!hasBed && waits);
        thinksOfDriver?.Show(hasBed && !hasDriver && waits);
        if (hasBed || !waits) beckoning?.Stop();
        else if (beckoning is not { IsRunning: true }) beckoning = Run(Beckon());
    }

    /// <summary>While it waits, the beds in the room hop: one of them is still missing.</summary>
    Steps Beckon()
    {
        while (true)
        {
            foreach (var missing in iSystem.Things.OfType<IOHospitalBed>().Where(each => each is { Parent: null, IsSelected: false }))
                missing.Run(Hop(missing.Node));
            yield return Wait.Seconds(BetweenHops);
        }
    }

    static Steps Hop(Node node)
    {
        try
        {
            yield return Wait.For(Tween(Stage.TickSeconds / HopSeconds, progress =>
                node.Flourish.Move.Y = HopHeight * (1 - progress) * MathF.Abs(MathF.Sin(progress * MathF.Tau))));
        }
        finally
        {
            node.Flourish.Move.Y = 0;
        }
    }

    void BringSpareBed()
    {
        if (spareBed == null || iSystem.Things.Exists(thing => thing is IOHospitalBed)) return;
        var spare = (IOHospitalBed)this.Produce(spareBed, Node.ToWorld(bedRestPoint));
        spare.isSpare = true;
        OnHandleInteractee(spare);
    }

    void Load(IOHospitalBed pushed)
    {
        pushed.SetParent(this);
        bed = pushed;
        Fold(pushed, true);
    }

    static void Fold(IOHospitalBed load, bool isFolded)
    {
        load.fullBed.Show(!isFolded);
        load.foldedBed.Show(isFolded);
    }

    Steps AmbulanceGo()
    {
        CheckingMask();
        PlayOtherAnimation(0);
        iSystem.Audio.PlayOn(voice, siren, endlessly: true);
        yield return Wait.Seconds(LockSeconds);
        Lock(true);
        GroundShadow.TakeAlong(Node);
        var home = Node.Position.AsVector2();
        yield return Wait.For(Node.Approach(home + ends, OutwardPerSecond));
        if (NeedsPatient && CheckingCharacter() is { } guid)
        {
            yield return Wait.For(iSystem.gameplay.palette!.database.Prepare(guid));
            BringToBed(guid);
        }
        Log.Info("The ambulance returns");
        yield return Wait.For(Node.Approach(home, HomewardPerSecond));
        Arrive();
        frontDoor.TapSound();
        Log.Info("The ambulance is back");
    }

    /// <summary>Not if the child has taken her out of the drawer meanwhile.</summary>
    void BringToBed(string guid)
    {
        if (iSystem.gameplay.palette is not { } palette || palette.MoveIn(guid) is not { } patient) return;
        palette.content.RemoveObjectFromPalette(patient);
        iSystem.Ledger.CameFromTown(patient);
        // In the drawer she is small.
        (patient.Position, patient.LocalScale) = (ieBed!.Node.Position, patient.OwnSize);
        patient.OnHandleInteractor(ieBed);
        if (isLocked) inside.SetOpen(false);
    }

    void ArriveAtOnce()
    {
        hasToArrive = false;
        drive?.Stop();
        if (NeedsPatient && CheckingCharacter() is { } guid) BringToBed(guid);
        Arrive();
        Lock(false);
    }

    void Arrive()
    {
        Node.LocalPosition = starts;
        OwnFloor.BringOutFromBehind(this);
        voice.Stop();
        frontDoor.ChangeTo(1);
        PlayOtherAnimation(1);
        unlocking?.Stop();
        unlocking = LateExec(() => Lock(false), Wait.Seconds(LockSeconds));
    }

    void Lock(bool isShut)
    {
        isLocked = isShut;
        inside.SetOpen(!isShut);
    }
}
