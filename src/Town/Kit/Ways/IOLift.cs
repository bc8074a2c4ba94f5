using Wuvi.Characters.States;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Kit.Ways;

/// <summary>
/// A lift between the floors of a building. Each floor is a scene with a lift in it, and all of them show the one cabin of the house.
/// Up to five people stand in it, beside a bed and two chairs on wheels and a robot; all of that is found on the floor that the child
/// comes to next, by whatever way.
/// </summary>
public sealed class IOLift : Portal, IShuts
{
    const string DoorSound = "lift sound", OtherCabins = "otherHouses";
    const int MostPeople = 5;
    const float FromWall = 1.25f, Seen = 0.3f, StepAside = 0.95f, Roomy = 1.55f, DepthPerHeight = 0.03f, BeforeDoors = -1;
    const float ClosingSeconds = 1, OpeningSeconds = 1, DoorSeconds = 0.7f;

    /// <summary>Where people stand; across, each stands where it was put.</summary>
    [Place] public Vector3 standPoint;

    /// <summary>The places of the bed and of the chairs.</summary>
    [Place] public Vector3 bedPos, chairLeft, chairRight;

    /// <summary>The walls between which people stand.</summary>
    [Own] public Node leftLimit = null!, rightLimit = null!;

    /// <summary>What it carries hangs under this node, whose place is its own.</summary>
    [Own] public Node cabin = null!;

    /// <summary>Lies around the button of the floor that it is at.</summary>
    [Own] public Node here = null!;

    /// <summary>Heard when the doors open.</summary>
    [SoundKey] public string? openSound = DoorSound;

    /// <summary>Heard when the doors close.</summary>
    [SoundKey] public string? closeSound = DoorSound;

    /// <summary>Everybody and everything that stands in it.</summary>
    readonly Links<IEntity> childs = new();

    Link<IOHospitalBed> ioBed;
    Link<IOWheelChair> chairL, chairR;
    Link<Robot_LoadScene> robot;
    [Own] Animator animator = null!;
    [Own] Compartment inside = null!;
    string house = "";
    int states;
    bool isFromJSon, hasRidden;

    public override string House => house;

    /// <summary>It is leaving, and nobody gets in or out.</summary>
    public bool teleporting { get; private set; }

    bool IShuts.IsShut => states == 0;

    protected override Node Inside => cabin;

    IEnumerable<IObject> Furniture => new IObject?[] { ioBed.Value, chairL.Value, chairR.Value, robot.Value }.OfType<IObject>();

    public override void Init()
    {
        base.Init();
        (animator, house) = (Get<Animator>()!, $"{islanName}");
        (inside = cabin.GetOrAddComponent<Compartment>()).Door = new(this);
        SetDoors(open: false);
    }

    /// <summary>Whom the closing doors already hide cannot be taken out any more.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (teleporting) ShowRefusal();
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>A shut lift opens; a tap on an open one is meant for whoever is in it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (states == 1) return false;
        if (!teleporting) MoveDoors(open: true);
        return true;
    }

    public bool LeadsTo(string floor) => IsInItsWorld(floor);

    /// <summary>The button of the floor that it is at.</summary>
    public void OnSameTap()
    {
        if (!teleporting) MoveDoors(states == 0);
    }

    /// <summary>Another floor's button: a shut lift opens for the child to get in, an open one closes and leaves.</summary>
    public void OnButtonTap(string floor)
    {
        if (teleporting) return;
        if (states == 0) MoveDoors(open: true);
        else if (IsInItsWorld(floor)) Run(Depart(floor));
        else
        {
            Complain($"there is no floor \"{floor}\" in the world {islanName}");
            Node.SayNo();
        }
    }

    public override bool Suits(IObject thing) => IsPassenger(thing) || thing is IOHospitalBed or IOWheelChair
        || thing is Robot_LoadScene { IsLoose: true, PrefabGuid: not "" };

    /// <summary>Shut, it opens only for what the child puts there, and all else is before it.</summary>
    public override float LowestFootOf(IObject thing) =>
        states == 0 && thing.HeldAt == null ? float.PositiveInfinity : base.LowestFootOf(thing);

    protected override void Receive(IObject thing)
    {
        bool wasShut = states == 0;
        if (wasShut) MoveDoors(open: true);
        Carry(thing, atOnce: false);
        if (wasShut) Run(StepIn(thing));
    }

    public override void PutBack(IObject thing) => Carry(thing, atOnce: true);

    public override bool Obstructs(IObject thing) => thing is { HeldAt: not null, isWallMount: false } && !thing.ReachesBelow(Bottom);

    /// <summary>What it does not carry comes down before it. On its threshold that would seem to ride along.</summary>
    protected override void SendAway(IObject thing)
    {
        if (states == 1 && !thing.ReachesBelow(Position.Y)) ShowRefusal();
        this.LetFallBefore(thing);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not IObject leaver) return;
        BelongToScene(leaver);
        if (childs.Remove(child))
        {
            if (childs.Count == 0 && isFromJSon && Furniture.All(piece => piece is Robot_LoadScene) && !IsOnJourney) MoveDoors(open: false);
            return;
        }
        if (ioBed.Value == leaver) ioBed = null;
        if (chairL.Value == leaver) chairL = null;
        if (chairR.Value == leaver) chairR = null;
        if (robot.Value == leaver) robot = null;
        objToJSon();
    }

    public override void OpenRandomScene()
    {
        objToJSon();
        LeadToNeighbour();
        base.OpenRandomScene();
    }

    /// <summary>Whoever is in the cabin stays together, also when the child leaves by another way.</summary>
    public override bool IsTaking(PaletteObject someone) => someone.Node.IsWithin(Node);

    /// <summary>All that it carries is in its tab, so no scene's file has it.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        objToJSon();
        return base.ToJSON(node);
    }

    public override void objToJSon()
    {
        var tab = ISystemTab.GetSystemTab(TabKey);
        var record = new JsonObject { [PaletteObject.HouseOfPortal] = house };
        if (Cabins(tab.portalObj).Where(other => HouseOf(other) is { } name && name != house).ToArray() is { Length: > 0 } others)
            record[OtherCabins] = new JsonArray(others);
        Note("Bed", ioBed);
        Note("ChairL", chairL);
        Note("ChairR", chairR);
        if (robot.Value?.ToJSONSafely() is { } saved) record["RobotGuid"] = saved;
        tab.AddPortalObj(record);

        void Note(string place, IObject? piece)
        {
            if (piece == null) return;
            record[place + "Guid"] = piece.PrefabGuid;
            record[place] = piece.ToJSONSafely();
        }
    }

    public override void objFromJSon(JsonNode? things)
    {
        things = Cabins(things).Find(cabin => (HouseOf(cabin) ?? house) == house);
        foreach (string place in (string[])["Bed", "ChairL", "ChairR"])
            if (things.Text(place + "Guid") is { Length: > 0 } guid) HandleObj(things.Entry(place) ?? new JsonObject { ["guid"] = guid });
        if (things.Entry("RobotGuid") is { } saved) HandleObj(saved);
    }

    /// <summary>They stand, sit and lie as they did, and the doors open when the curtain has.</summary>
    public override void PortalOut(PaletteObject someone, JsonNode? state)
    {
        isFromJSon = true;
        hasRidden = state.Text(PaletteObject.FloorOfPortal) != iSystem.sceneId;
        base.PortalOut(someone, state);
        someone.Node.SetActive(true);
        float x = state.Vector(PaletteObject.PlaceInPortal)?.X ?? 0;
        someone.LocalPosition = StandingPlace(someone, FreePlace(x, Seen, Others(someone)));
        childs.Add(someone);
        string? pose = state.Entry("CharacterState").Text("name");
        if (pose == CharacterState.STAND) someone.ResumeInScene(state);
        else if (SeatFor(pose, x) is { } seat) someone.OnHandleInteractor(seat);
    }

    public override Steps OnSceneLoad(PaletteObject someone)
    {
        // Where they were left on this floor, the child finds the view as it was.
        if (hasRidden) iSystem.scrollingListner.ChangeCameraPosition(Position.AsVector2());
        while (SceneBuilder.Instance.IsTravelling) yield return Wait.Frame;
        yield return Wait.Seconds(OpeningSeconds);
        arriving.Clear();
        if (states == 0) MoveDoors(open: true);
    }

    public void PlayLiftSound(string? key)
    {
        if (!iSystem.Audio.IsPlaying) iSystem.Audio.PlayOneShot(key);
    }

    protected override bool Admits(IObject thing) =>
        !teleporting && !thing.ReachesBelow(Bottom) && HasRoomFor(thing) && !IsMeantForSeat(thing);

    protected override void OnLeftBehind()
    {
        teleporting = false;
        MoveDoors(open: true);
    }

    /// <summary>What all the houses' cabins hold: that of the lift which was used last, and beside it the others.</summary>
    static List<JsonNode> Cabins(JsonNode? record)
    {
        if (record?.DeepClone() is not JsonObject last) return [];
        var others = last.Items(OtherCabins);
        last.Remove(OtherCabins);
        return [last, .. others.Select(other => other.DeepClone())];
    }

    static string? HouseOf(JsonNode cabin) => cabin.Text(PaletteObject.HouseOfPortal);

    static bool IsPassenger(IObject thing) => thing is PaletteObject { IsGrownCharacter: true };

    bool HasRoomFor(IObject thing) => thing switch
    {
        IOHospitalBed => ioBed.Value == null,
        IOWheelChair => chairL.Value == null || chairR.Value == null,
        Robot_LoadScene => robot.Value == null,
        _ => childs.Count < MostPeople,
    };

    /// <summary>The child holds somebody over an empty chair or bed in the cabin, which is asked before the lift.</summary>
    bool IsMeantForSeat(IObject thing) => states == 1 && thing.IsCarried && IsPassenger(thing) && thing.InteracteeCollider.Bounds is var box
        && FreeSeats.Any(seat => box.Centre.X > seat.Left && box.Centre.X < seat.Right && box.Overlaps(seat.MainCollider.Bounds));

    IEnumerable<IEntity> FreeSeats =>
    [
        .. Furniture.OfType<IOWheelChair>().Select(chair => chair.chair).Where(seat => !seat.ISChild()),
        .. Furniture.OfType<IOHospitalBed>().Select(bed => bed.bed).Where(bed => !bed.IsCharacterPresent()),
    ];

    /// <summary>Where chairs and the robot stand, before the people.</summary>
    IEnumerable<float> WheeledPlaces
    {
        get
        {
            if (chairL.Value != null) yield return chairLeft.X;
            if (chairR.Value != null) yield return chairRight.X;
            if (robot.Value is { } carrier) yield return WithinWalls(carrier.LocalPosition.X);
        }
    }

    IEnumerable<float> Others(IObject someone) =>
        childs.OfType<IObject>().Where(other => other != someone).Select(other => other.LocalPosition.X);

    float WithinWalls(float x) => Holding.Between(x, leftLimit.LocalPosition.X + FromWall, rightLimit.LocalPosition.X - FromWall);

    /// <summary>The small ones before the tall.</summary>
    Vector3 StandingPlace(IObject thing, float x) =>
        new(WithinWalls(x), standPoint.Y, standPoint.Z + DepthPerHeight * thing.FinalBox.Size.Y);

    /// <summary>
    /// Where it is wanted, if that is so far from all others; else where the most of it is seen. Children put everybody into the middle.
    /// </summary>
    float FreePlace(float wanted, float farEnough, IEnumerable<float> others)
    {
        float left = WithinWalls(float.MinValue), right = WithinWalls(float.MaxValue);
        wanted = WithinWalls(wanted);
        float[] taken = [.. others.Order()];
        if (Clearance(wanted) >= farEnough) return wanted;
        float[] between = [.. taken.Zip(taken.Skip(1), (one, next) => (one + next) / 2)];
        float[] places = [left, right, .. between, .. taken.SelectMany(other => (float[])[other - Roomy, other + Roomy])];
        return places.Where(place => place >= left && place <= right)
            .OrderByDescending(place => Math.Min(Clearance(place), Roomy - Collider.Slack))
            .ThenBy(place => Math.Abs(place - wanted)).First();

        float Clearance(float place) => taken.Select(other => Math.Abs(other - place)).Append(float.MaxValue).Min();
    }

    void Carry(IObject thing, bool atOnce)
    {
        thing.SetParent(this, cabin);
        if (IsPassenger(thing)) CharacterInPortal(thing, atOnce);
        else HandleObjects(thing, atOnce);
    }

    void CharacterInPortal(IObject someone, bool atOnce)
    {
        isFromJSon = false;
        float x = someone.LocalPosition.X;
        someone.MoveTo(atOnce ? StandingPlace(someone, x) : PlaceAside(someone), isLocal: true);
        childs.Add(someone);
    }

    /// <summary>Nobody goes through the doors: what they open for stands before them meanwhile.</summary>
    Steps StepIn(Link<IObject> guest)
    {
        float depth = guest.Value!.LocalPosition.Z;
        guest.Value.LocalPosition = guest.Value.LocalPosition.SetZ(BeforeDoors);
        yield return Wait.Seconds(DoorSeconds);
        if (guest.Value is { IsSelected: false } inside && inside.Parent == this) inside.LocalPosition = inside.LocalPosition.SetZ(depth);
    }

    void HandleObjects(IObject piece, bool atOnce)
    {
        var place = StandingPlace(piece, piece.LocalPosition.X);
        if (piece is IOHospitalBed bed) (ioBed, place) = (bed, bedPos);
        else if (piece is Robot_LoadScene carrier) robot = carrier;
        else if (piece is not IOWheelChair chair) return;
        else if (chairL.Value == null) (chairL, place) = (chair, chairLeft);
        else (chairR, place) = (chair, chairRight);
        if (atOnce) piece.LocalPosition = place;
        else piece.MoveTo(place, isLocal: true);
        if (piece is not IOHospitalBed && !atOnce) MakeWay(place.X);
        objToJSon();
    }

    /// <summary>Whoever stands where a chair or the robot rolls in steps aside.</summary>
    void MakeWay(float place)
    {
        foreach (var someone in childs.OfType<IObject>().Where(someone => Math.Abs(someone.LocalPosition.X - place) < Seen))
            someone.MoveTo(PlaceAside(someone), isLocal: true);
    }

    Vector3 PlaceAside(IObject someone) =>
        StandingPlace(someone, FreePlace(someone.LocalPosition.X, StepAside, [.. Others(someone), .. WheeledPlaces]));

    /// <summary>Makes a piece again from its saved form. One that cannot be made is kept by the scene.</summary>
    void HandleObj(JsonNode saved) => iSystem.RestoreHeld(saved, PutBack);

    /// <summary>The chair nearest to where somebody was, or the bed, if it is free.</summary>
    IEntity? SeatFor(string? pose, float x) => pose switch
    {
        CharacterState.SIT => Furniture.OfType<IOWheelChair>().Where(chair => !chair.chair.ISChild())
            .MinBy(chair => Math.Abs(chair.LocalPosition.X - x))?.chair,
        CharacterState.SLEEP => ioBed.Value?.bed,
        _ => null,
    };

    void MoveDoors(bool open)
    {
        SetDoors(open);
        PlayLiftSound(open ? openSound : closeSound);
    }

    /// <summary>Nobody behind them can be reached from the moment at which they begin to close.</summary>
    void SetDoors(bool open)
    {
        states = open ? 1 : 0;
        animator.Play($"anim{states}");
        inside.SetOpen(open);
    }

    Steps Depart(string floor)
    {
        teleporting = true;
        MoveDoors(open: false);
        iSystem.Save();
        yield return Wait.Seconds(ClosingSeconds);
        LeadTo(floor, islanName);
        OpenRandomScene();
    }
}
