using Wuvi.Services;

namespace Wuvi.Core.Scenes;

/// <summary>
/// The root of a playable scene: it knows the scene's entities, gives them their ticks and pointers, moves the camera,
/// and loads and saves them. Its box is the scene's extent. The files beside this one hold a subject each.
/// </summary>
[NeedsCollider]
public partial class InteractiveSystem : Component, IUpdates, IPointerHandler
{
    /// <summary>The depth at which held things travel.</summary>
    public const float DRAG_Z_ORDER = -45;

    /// <summary>The tag of scenery that takes its depth from where its foot is.</summary>
    public const string SortOnInitialize = "SortOnInitialize";

    /// <summary>The size of characters in this scene.</summary>
    public float CharScale = 1;

    /// <summary>The camera's height on each of the scene's levels, in world units; left out, the one it starts at.</summary>
    public float[] multilevelCameraTracks = [];

    /// <summary>The scene's main floor; left out, the lowest in the scene. A screen has none.</summary>
    [Own, SetByCode] public IEMainGround mainGround = null!;

    /// <summary>The ground of each of the scene's levels, from below.</summary>
    [Own] IEMainGround[] floors = [];

    /// <summary>The room itself, which takes the touches that nothing else wants; left out, the first in the scene, or a new one.</summary>
    [Own, SetByCode] public IOScrollingObject scrollingListner = null!;

    public readonly GameSystemHandler gameplay = new();

    [field: Own] public Camera Camera { get; private set; } = null!;

    [field: Own] public SoundManager Audio { get; private set; } = null!;

    [field: Own] public Conductor Conductor { get; private set; } = null!;

    [field: Own] public IComboSystem ComboSystem { get; private set; } = null!;

    [field: Own] public MergerSystem mergerSystem { get; private set; } = null!;

    [field: Own] public TrashSystem Trash { get; private set; } = null!;

    /// <summary>The touch router; without one the scene takes no touches.</summary>
    public IInputSystem? iInputSystem { get; set; }

    public ISystemHandler? ISystemHandler { get; private set; }

    /// <summary>What lies before the whole room just now, such as a game's panel.</summary>
    public Link<IForeground> Foreground { get; set; }

    public bool IsInitialized { get; private set; }

    public bool IsPlayMode => ISystemHandler == gameplay;

    /// <summary>During this visit. Until then, whatever begins has begun by itself.</summary>
    public bool WasTouched { get; private set; }

    /// <summary>
    /// All is as the child has left it, and the room lives. Before that no object has its ticks, and no machine begins anything.
    /// </summary>
    public bool IsReady { get; private set; }

    /// <summary>What took the last press, until a pointer is lifted.</summary>
    public Link<IObject> selectedIObject { get; private set; }

    /// <summary>
    /// Whether somebody is carried about, by whatever finger: then free places for people show themselves. None while it is open, for
    /// somebody is only touched.
    /// </summary>
    public bool? IsSomebodyCarried
    {
        get
        {
            bool? answer = false;
            foreach (var someone in Node.All<IInhabitant>())
            {
                if (someone is not IObject { IsCharacter: true, IsSelected: true } held) continue;
                if (held.IsCarried) return true;
                answer = null;
            }
            return answer;
        }
    }

    /// <summary>Who has been picked up since the game was started, the last one first.</summary>
    public static List<string> RecentCharacters => Town.Current.RecentCharacters;

    /// <summary>Nothing rises higher: an advertising banner may hang from the room's upper edge.</summary>
    public float Ceiling => AdsHandler.Instance is var ads && ads.IsBannerAdShowing()
        ? scrollingListner.Top - ads.GetBannerHeightInUnits() : float.PositiveInfinity;

    /// <summary>For whoever counts what happens in the room: what, to which thing, and through whom.</summary>
    public event Action<Happening, IObject, IEntity?>? Happened;

    /// <summary>How many machines are making something just now.</summary>
    public int BusyMachines { get; set; }

    /// <summary>Nothing is falling, sliding, growing, turning or being made.</summary>
    public bool IsAtRest
    {
        get
        {
            if (ignoreCamControlAndPopinterEvents || BusyMachines > 0) return false;
            foreach (var thing in iObjects)
                if (!thing.IsAtRest) return false;
            return Foreground.Value is not { IsMoving: true };
        }
    }

    public void Update()
    {
        if (!IsReady) return;
        foreach (var thing in iObjects) Log.Guard(thing, static thing => thing.IUpdate());
        SaveWhenDue();
        if (!ignoreCamControlAndPopinterEvents) UpdateCamera();
    }

    public virtual void OnPointerDown(Pointer pointer)
    {
        WasTouched = true;
        if (!ignoreCamControlAndPopinterEvents && iInputSystem?.OnPointerDown(pointer) is { } taker) selectedIObject = taker;
    }

    public virtual void OnDrag(Pointer pointer)
    {
        if (!ignoreCamControlAndPopinterEvents) iInputSystem?.OnDrag(pointer);
    }

    /// <summary>A release counts even during a quake: what was held would otherwise hang in the air for ever.</summary>
    public virtual void OnPointerUp(Pointer pointer)
    {
        iInputSystem?.OnPointerUp(pointer);
        selectedIObject = null;
        lastTouchFrame = Stage.Frame;
    }

    /// <summary>Whoever stands before a machine's buttons can be taken away from there. What goes along with the view hides all.</summary>
    public bool Hides(Widget widget, Vector2 at) =>
        widget.Node.IsWithin(Node) && !widget.Node.IsWithin(Camera.Node) && iInputSystem?.OverlappingListeners(Camera.ViewToWorld(at))
            .Any(thing => !thing.IsStatic && thing.Position.Z < widget.Node.Position.Z && !widget.Node.IsWithin(thing.Node)) == true;

    /// <summary>A thing tells what has become of it.</summary>
    public void Tell(Happening what, IObject thing, IEntity? other = null) => Happened?.Invoke(what, thing, other);

    /// <summary>The floor of the level at that height.</summary>
    public IEMainGround FloorAt(float y) => Array.FindLast(floors, floor => floor.bottomLimit <= y) ?? mainGround;

    /// <summary>True when something in the scene has used the back button up.</summary>
    public virtual bool OnBackButton() =>
        Foreground.Value?.OnBackButton() == true || iObjects.ToList().Exists(thing => thing.OnBackButton()) || OnBackInOwnRoom();

    protected override void Awake()
    {
        Node.Find("Scene")?.SetActive(false);
        PrepareCamera();
        Camera.Node.FetchComponentInChild("AudioSystem", out SoundManager audio);
        (Audio = audio).Init();
        Conductor = Node.Add<Conductor>();
        Node.FetchComponentInChild("ComboSystem", out IComboSystem combinations);
        Node.FetchComponentInChild("mergerSystem", out MergerSystem merges);
        (ComboSystem, mergerSystem) = (combinations, merges);
        floors = [.. Node.GetAllBelow<IEMainGround>().OrderBy(floor => floor.Node.Position.Y)];
        foreach (var floor in floors) floor.SetISystem(this);
        mainGround ??= floors.FirstOrDefault()!;
        SortScenery();
        Init();
    }

    protected virtual void Init()
    {
        scrollingListner ??= Node.GetBelow<IOScrollingObject>() ?? new Node("ScrollingObject", Node).Add<IOScrollingObject>();
        scrollingListner.SetISystem(this);
        (Trash = new Node("Trash", Node).Add<TrashSystem>()).SetISystem(this);
        iInputSystem = new IInputSystem(this);
        PluginManager.Instance.LovingTheGame?.interactiveSystem = this;
        Happened += PlayStatistics.Count;
        IsInitialized = true;
    }

    protected override void OnEnable() => Stage.Pointers.Scene = this;

    void SortScenery()
    {
        foreach (var node in Node.SelfAndDescendants().Where(node => node.Tag == SortOnInitialize))
        {
            float foot = node.Get<Collider>()?.Bounds.Bottom ?? node.Get<SpriteRenderer>()?.Bounds.Bottom ?? node.Position.Y;
            node.Position = node.Position.SetZ(FloorAt(foot).GetZOrder(foot));
        }
    }
}
