using Wuvi.Characters;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Palette;
using Wuvi.Shell.Boards;
using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Police;

/// <summary>
/// A little boat that sails off with whoever is put into it, and with a guest on its bench. It waits at a grill until the child has broken
/// that open, and goes on through the tunnel behind it. Then all aboard are at home in the drawer and the child outside, where the boat
/// lies in the street with them; in the next room that the child opens they are there before it.
/// </summary>
public sealed class IOSewerBoat : IOTapTarget, IComesHome, IRunsUntilStopped, IStartsAnew
{
    const float ToGrillPerSecond = 5, ThroughTunnelPerSecond = 2, BehindTheBow = 2, SecondsToBoard = 4, AshoreHeight = 0.8f;
    const float InStreetDepth = -3, InStreetSize = 0.62f;

    /// <summary>Before the first house, nearer than the bus.</summary>
    static readonly Vector2 InStreet = new(480, 1095);

    /// <summary>The grill at which the boat waits until it is open.</summary>
    [SetByScene] public Link<SecretDoor> door;

    /// <summary>Shows what to do while the boat waits at the grill.</summary>
    [Own] public Node? grillbreakhint;

    /// <summary>Seats one more, once there is a passenger.</summary>
    [Own] public IOChair bench = null!;

    /// <summary>The height of the passenger's feet.</summary>
    [Place] public float LocalY;

    /// <summary>The passenger's depth.</summary>
    public float LocalZ;

    /// <summary>The scene's x at which it waits for the grill, and the one at which the tunnel ends.</summary>
    [Span] public float grillinnerXpos = 7, grillouterXpos = -0.6f;

    /// <summary>Heard when it casts off.</summary>
    [SoundKey] public string? boatSound;

    /// <summary>Where the ride ends.</summary>
    public string sceneName = SceneNames.LevelSelectionScene;

    /// <summary>The sound of the boat's motor.</summary>
    [Own] public AudioSource? audioSource;

    /// <summary>What is seen of it in the street: a template with a <see cref="LandedBoat"/>.</summary>
    public Template landing = null!;

    Link<CharacterBehaviour> currentcharacter;

    /// <summary>Who sits on the bench, or has just been taken from it.</summary>
    Link<IObject> guest;

    TimedTask? drive;
    Vector3 starts;
    bool isAtGrill;
    int leavesAt;

    public override Aim Aim => Aim.Into;

    public override bool IsWayOut => true;

    Vector3 IComesHome.WayHome => starts - Node.LocalPosition;

    bool IsSailing => drive is { IsRunning: true };

    List<PaletteObject> Aboard => [.. Node.HeldObjects().Concat(bench.Node.HeldObjects()).OfType<PaletteObject>()];

    public override void Init()
    {
        (id, isStatic, starts) = (ID.SEWERBOAT, true, Node.LocalPosition);
        grillbreakhint?.Show(false);
        bench.OnObjectAdded += someone =>
        {
            guest = someone;
            WaitForOthers();
        };
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool Accepts(IObject thing) => currentcharacter.Value == null;

    /// <summary>Babies too, though a boat is not in their drop filter.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing);

    protected override void Receive(IObject thing)
    {
        Log.Info("character is handle");
        PutBack(thing);
        CastOff();
    }

    /// <summary>Found again after a while, she sits at the landing stage and waits for a tap.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        currentcharacter = (CharacterBehaviour)thing;
        thing.InteracteeCollider.Enabled = false;
        PlacePassenger(LocalZ);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (guest.Value is { IsSelected: false } someone && someone.Parent != bench) guest = null;
        // The first who comes aboard goes to the bow. But a bench that rests would have its guest back from the floor before the boat.
        bench.IsResting = currentcharacter.Value == null && guest.Value is not { IsSelected: true };
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        if (Aboard.Count > 0 && !IsSailing) CastOff();
        else PlaySound("splash");
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        Log.Info("onchild remove");
        if (child != currentcharacter.Value) return;
        currentcharacter.Value!.InteracteeCollider.Enabled = true;
        currentcharacter = null;
    }

    public void PlaySound()
    {
        if (audioSource is { IsPlaying: false }) audioSource.Play();
    }

    public void StopSound()
    {
        if (audioSource is { IsPlaying: true }) audioSource.Stop();
    }

    public Steps BoatAnimationTillGrill()
    {
        yield return Wait.Until(AreAllAboard);
        LetBeTouched(false);
        PlaySound();
        yield return Wait.For(SailTo(grillinnerXpos, ToGrillPerSecond));
        StopSound();
        LetBeTouched(true);
        isAtGrill = true;
        yield return Wait.For(Checkgrillopen());
    }

    /// <summary>Once a second, until the grill is open and somebody is aboard.</summary>
    public Steps Checkgrillopen()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            bool isOpen = door.Value?.isOpen != false;
            grillbreakhint?.Show(!isOpen);
            if (isOpen && Aboard.Count > 0 && AreAllAboard()) break;
            Log.Info("close");
        }
        isAtGrill = false;
        LetBeTouched(false);
        PlacePassenger(-1);
        Log.Info("soundplay");
        iSystem.Audio.PlayOneShot(boatSound);
        Log.Info("open");
        yield return Wait.For(BoatAnimationAfterGrill());
    }

    public Steps BoatAnimationAfterGrill()
    {
        PlaySound();
        yield return Wait.For(SailTo(grillouterXpos, ThroughTunnelPerSecond));
        DropCharacterOnPallet();
        yield return Wait.Until(() => !SceneBuilder.Instance.IsSceneLoading);
        // That scene could not be opened.
        GoHome();
    }

    /// <summary>Whoever is aboard goes home, and the child sees where else to go.</summary>
    public void DropCharacterOnPallet()
    {
        // Babies and animals on an arm, too.
        List<string> travellers =
            [.. Aboard.SelectMany(someone => someone.Node.GetAllBelow<PaletteObject>()).Select(someone => someone.PreferredGuid)];
        LetBeTouched(true);
        foreach (var someone in Aboard) iSystem.gameplay.palette?.content.OnCharacterDropped(someone);
        LoadLevelSelectScene();
        SceneBuilder.Instance.Run(ComeAshore(landing, travellers));
    }

    public void LoadLevelSelectScene()
    {
        var config = new JsonObject();
        config.SetSceneIDName(sceneName);
        config.SetNextSceneType(SceneType.SCENE_SELECTION);
        GameManager_2.Instance.HomeStack();
        GameManager_2.LoadScene(sceneName, config);
    }

    void IRunsUntilStopped.Stop()
    {
        drive?.Stop();
        GoHome();
    }

    /// <summary>They wait in the street, and step out of the drawer into the next room that has one.</summary>
    static Steps ComeAshore(Template landing, List<string> travellers)
    {
        Link<InteractiveSystem> street = null;
        while (SceneBuilder.Instance.IsSceneLoading || Town.Current.Scene?.gameplay.palette is not { IsCharacterCreatorMode: false })
        {
            if (!SceneBuilder.Instance.IsSceneLoading && Town.Current.Scene is Street here && here != street.Value)
            {
                street = here;
                var place = SceneLayout.ToWorld(InStreet - new Vector2(Units.View.X / 2, 0));
                place.X += here.scrollingListner.camPosition.X;
                var boat = landing.Instantiate(here.Node, new(place, InStreetDepth)).Get<LandedBoat>()!;
                boat.Node.LocalScale = new(InStreetSize);
                boat.SetISystem(here);
                boat.Board(travellers);
            }
            yield return Wait.Frame;
        }
        // Behind the curtain everything else comes to rest first.
        yield return Wait.Seconds(SceneBuilder.SettleSeconds / 2);
        var room = Town.Current.Scene!;
        var ground = room.mainGround;
        var places = Enumerable.Range(-7, 14).OrderBy(Math.Abs)
            .Select(step => new Vector2(room.CameraPosition.X + step, ground.bottomLimit + AshoreHeight)).ToList();
        var arrived = new Links<PaletteObject>();
        foreach (string guid in travellers)
        {
            if (room.gameplay.palette!.MoveIn(guid) is not { } someone) continue;
            ground.LetFall(someone, places);
            arrived.Add(someone);
            yield return Wait.Until(() => !someone.IsMoving);
        }
        yield return Wait.Until(() => !SceneBuilder.Instance.IsTravelling);
        foreach (var someone in arrived.OfType<CharacterBehaviour>()) someone.SetCharacterAnimation("police/wave-off", 4);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (grillouterXpos >= grillinnerXpos)
            check.Mistake(nameof(grillouterXpos), "it sails to the left, so the tunnel ends left of the grill");
    }

    /// <summary>One ride at a time: whoever gets in at the grill waits there like the one before.</summary>
    void CastOff()
    {
        Log.Info("soundplay");
        iSystem.Audio.PlayOneShot(boatSound);
        LetBeTouched(isAtGrill);
        WaitForOthers();
        if (!IsSailing) drive = Run(BoatAnimationTillGrill());
    }

    /// <summary>It gives the child a moment to bring one more, and as long as it carries somebody.</summary>
    bool AreAllAboard()
    {
        if (iSystem.gameplay.paletteObjects.Any(someone => someone.IsSelected)) WaitForOthers();
        return Stage.Frame >= leavesAt;
    }

    void WaitForOthers() => leavesAt = Stage.Frame + Stage.TicksIn(SecondsToBoard);

    void GoHome()
    {
        StopSound();
        grillbreakhint?.Show(false);
        LetBeTouched(true);
        (Node.LocalPosition, isAtGrill) = (starts, false);
    }

    /// <summary>Nobody can be taken out on the way.</summary>
    void LetBeTouched(bool on) => Aboard.ForEach(someone => someone.EnableTouchCollider(on));

    void PlacePassenger(float depth)
    {
        // She may have got out again, and left a guest on the bench.
        if (currentcharacter.Value is not { } someone) return;
        float feet = someone.Position.Y - someone.Bottom;
        someone.MoveTask?.Stop();
        someone.LocalPosition = new(0, LocalY + feet, depth);
    }

    Steps SailTo(float goal, float perSecond)
    {
        while (Position.X > goal)
        {
            float step = Math.Min(perSecond * Stage.TickSeconds, Position.X - goal);
            Node.LocalPosition -= step * Vector3.UnitX;
            // The view goes along, unless the child has turned away or is carrying something.
            float ahead = iSystem.CameraPosition.X - Position.X;
            bool isWatched = ahead > BehindTheBow && ahead < iSystem.cameraSize.X / 2
                && !iSystem.Node.All<IObject>().Any(thing => thing.IsSelected);
            if (isWatched) iSystem.scrollingListner.HorizontalScrollIncrement(-step);
            yield return Wait.Frame;
        }
    }
}
