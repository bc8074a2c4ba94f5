using Wuvi.Characters;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Holders;
using Wuvi.Kit.Paths;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Kit.Ways;

/// <summary>
/// A pole between two floors. Whoever has gone along its path to the end comes out of the other scene's pole: back along that one's path,
/// and onto the floor beside it.
/// </summary>
public sealed class IOPole : Portal
{
    const float ArrivingPerSecond = 6.5f, Apart = 1.3f;

    /// <summary>In the order in which they are filled, from the base line.</summary>
    static readonly int[] PlacesBeside = [0, 1, -1, 2, -2];

    /// <summary>The way that people take on it. Its end is out of sight, in the ceiling or below the floor.</summary>
    [Own] public IOPath pathToFollow = null!;

    /// <summary>Where the feet of those who arrive come down; others beside that. A third number is not used.</summary>
    [Place] public Vector3 baseLine;

    /// <summary>The name that its two ends share, where one of them is in a scene with a gate or another pole.</summary>
    public string shaft = "";

    /// <summary>It leads nowhere: its path ends in this scene.</summary>
    public bool issameScene;

    /// <summary>People on it are seen only inside this, so that they vanish through a hole.</summary>
    [Own] public SpriteMask? hole;

    /// <summary>Whoever slides down is as far away as this, and not as near as her feet are low.</summary>
    [Own] public Node grip = null!;

    [Own] MaskedParts? masked;

    public override bool IsWayOut => !issameScene;

    public override string? House => shaft == "" ? null : shaft;

    public override void Init()
    {
        base.Init();
        if (hole != null) masked = new(hole, part => part.IsWithin(Node));
        pathToFollow.OnPathFollowing += (_, rider) => Hold(rider);
        pathToFollow.OnPathCompleted += HandleWithPole;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        masked?.Update();
    }

    /// <summary>Nothing of it is saved: people remember what holds them.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node;

    /// <summary>It has gone the whole way.</summary>
    public void HandleWithPole(IObject traveller)
    {
        if (issameScene) return;
        traveller.SetParent(this);
        Hold(traveller);
        // The first has set off the journey, and all who are on the pole come along.
        if (IsLeaving) return;
        // Whoever was on the way when the scene was left has come back behind the curtain, and stays.
        if (SceneBuilder.Instance.IsTravelling) LetStepOff(traveller);
        else Run(Handle(traveller));
    }

    public Steps Handle(Link<IObject> traveller)
    {
        SetSceneData(sceneName);
        yield return Wait.Seconds(0.01f);
        if (!IsOnJourney && traveller.Value is { } someone) LetStepOff(someone);
    }

    /// <summary>Leaves for that scene, if its world has it.</summary>
    public void SetSceneData(string scene)
    {
        if (!IsInItsWorld(scene))
        {
            Complain($"there is no floor \"{scene}\" in the world {islanName}");
            return;
        }
        LeadTo(scene, islanName);
        OpenRandomScene();
    }

    public override void OpenRandomScene()
    {
        LeadToNeighbour();
        base.OpenRandomScene();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        pathToFollow.Enabled = true;
    }

    /// <summary>A pole that leads nowhere takes nobody.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        pathToFollow.Enabled = false;
    }

    /// <summary>Whoever has come belongs to this scene, also while she is still on the pole.</summary>
    public override bool IsTaking(PaletteObject someone) => IsLeaving && base.IsTaking(someone);

    public override bool Expects(JsonNode? state) => shaft == "" ? base.Expects(state) : state.Text(PaletteObject.HouseOfPortal) == shaft;

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    /// <summary>To a bed or a chair on wheels it says no.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    /// <summary>It takes whoever is let go over it, or on the floor before it, down to where its own box reaches.</summary>
    public override bool Accepts(IObject thing) =>
        thing.HeldAt != null && thing.HasMiddleOver(this);

    /// <summary>The pole's path carries whoever is put on it.</summary>
    protected override void Receive(IObject thing) => thing.OnHandleInteractor(pathToFollow);

    /// <summary>A tap on somebody who stands there must not send her off, so hovering is not enough.</summary>
    protected override bool Admits(IObject thing) => false;

    protected override void OnLeftBehind()
    {
        foreach (var someone in Node.GetImmediateIEntities<PaletteObject>()) LetStepOff(someone);
    }

    protected override Steps ComeOut(PaletteObject someone)
    {
        Link<PaletteObject> traveller = someone;
        someone.Node.SetActive(true);
        (someone as CharacterBehaviour)?.SetCharacterAnimation(pathToFollow.characterAnimNameOnHandlingCharacter.FirstOrDefault("hold-on"),
            pathToFollow.track.Length / ArrivingPerSecond);
        someone.MoveAlong(ComeAlong(someone));
        yield return Wait.Until(() => traveller.Value is not { IsMoving: true });
        if (traveller.Value is { } arrived && arrived.Parent == this) LetStepOff(arrived);
    }

    /// <summary>From the path's end to its start. A finger may take her off it.</summary>
    Steps ComeAlong(Link<PaletteObject> traveller)
    {
        var track = pathToFollow.track;
        float left = track.Length;
        while (left > 0 && traveller.Value is { } rider && rider.Parent == this)
        {
            rider.Node.Position = new(track.PointAt(left), 0);
            Hold(rider);
            yield return Wait.Frame;
            left -= ArrivingPerSecond * Stage.TickSeconds;
        }
    }

    void Hold(IObject rider)
    {
        rider.Node.Position = rider.Position.SetZ(grip.Position.Z);
        masked?.Cover(rider.Node);
    }

    void LetStepOff(IObject someone)
    {
        someone.SetParent(null);
        BelongToScene(someone);
        var foot = Node.ToWorld(baseLine).AsVector2();
        OwnFloor.LetFall(someone, PlacesBeside.Select(place => foot + place * Apart * Vector2.UnitX));
    }
}
