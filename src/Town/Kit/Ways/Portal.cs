using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Kit.Ways;

/// <summary>
/// A fixed thing that takes people to another scene, with all that they wear, hold and sit on, and brings out those who come.
/// </summary>
public abstract class Portal : IOTapTarget, IPortal, INoticesHover
{
    /// <summary>Whoever is to come out waits here, in its space.</summary>
    static readonly Vector3 WaitingPlace = new(0, 0, -11);

    /// <summary>The scene to which it leads.</summary>
    public string sceneName = "";

    /// <summary>The name under which the scene that it leads to is saved; left out, that scene's own.</summary>
    public string sceneID = "";

    /// <summary>The world of the scene that it leads to.</summary>
    public IslandNames islanName = IslandNames.None;

    /// <summary>The package that the journey names.</summary>
    public string bundleName = "Bundle_1";

    protected TimedTask? arrivalTask;

    /// <summary>Who is still to come out.</summary>
    protected readonly Links<PaletteObject> arriving = new();

    bool isLeaving;

    public virtual string TabKey => "Portal";

    public virtual string? House => null;

    public override Aim Aim => Aim.At;

    /// <summary>What its travellers hang under.</summary>
    protected virtual Node Inside => Node;

    /// <summary>Whether a journey is in progress, from the first to the last tick in which this scene shows it.</summary>
    protected bool IsOnJourney => isLeaving || arrivalTask is { IsRunning: true };

    /// <summary>Whether it is about to take somebody away, and not just bringing somebody.</summary>
    protected bool IsLeaving => IsOnJourney && arrivalTask is not { IsRunning: true };

    public override void Init()
    {
        id = ID.PORTAL;
        isStatic = true;
    }

    /// <summary>Whether it would take a thing that suits it just now. What has its foot below it is let go before it.</summary>
    protected abstract bool Admits(IObject thing);

    /// <summary>Whoever is held in its opening is meant for it, also when the feet reach down to the floor before it.</summary>
    public bool Wants(IObject thing) =>
        thing.InteracteeCollider.Bounds.Centre is var middle && middle.X > Left && middle.X < Right && Suits(thing) && Admits(thing);

    public override bool Accepts(IObject thing) => Admits(thing);

    bool INoticesHover.OnHoverInteractee(IObject thing) => Wants(thing);

    void INoticesHover.OnHoverInteracteeExit() { }

    /// <summary>Leaves for the scene that its fields name. Not when the child is on the way to another one already.</summary>
    public virtual void OpenRandomScene()
    {
        if (!SceneBuilder.Instance.IsSceneLoading)
        {
            isLeaving = true;
            if (Node.GetBelow<PaletteObject>() != null) SaveTeleporter(sceneName);
            string id = sceneID == "" ? GameSceneDataScriptable.SceneIdOf(sceneName) : sceneID;
            GameManager_2.LoadScene(sceneName, QX_JSONHelper.PlayScene(islanName, id, bundleName));
        }
        Run(AwaitDeparture());
    }

    /// <summary>All who are in it are in its tab from now on, and in no other.</summary>
    public virtual void SaveTeleporter(string destination)
    {
        var tab = ISystemTab.GetSystemTab(TabKey);
        foreach (var someone in Node.GetAllBelow<PaletteObject>())
        {
            ISystemTab.AddObjectTo(someone, tab);
            tab.SaveObjectData(someone);
            iSystem.gameplay.palette?.database.SaveCharacterState(someone);
        }
    }

    /// <summary>The view goes there, and when the curtain is open all come out in turn.</summary>
    public virtual Steps OnSceneLoad(PaletteObject someone)
    {
        iSystem.scrollingListner.ChangeCameraPosition(Position.AsVector2());
        while (SceneBuilder.Instance.IsTravelling) yield return Wait.Frame;
        yield return Wait.For(LetAllOut());
    }

    public virtual void AfterCharactersLoad() { }

    public virtual void PortalOut(PaletteObject someone, JsonNode? state)
    {
        someone.SetParent(this, Inside);
        someone.LocalPosition = WaitingPlace;
        someone.Node.SetActive(false);
        arriving.Add(someone);
        if (arrivalTask is not { IsRunning: true }) arrivalTask = Run(OnSceneLoad(someone));
    }

    public virtual void objToJSon() { }

    public virtual void objFromJSon(JsonNode? things) { }

    public virtual bool IsTaking(PaletteObject someone) => IsOnJourney && someone.Node.IsWithin(Node);

    public virtual bool Expects(JsonNode? state) => state.Text(PaletteObject.HouseOfPortal) is not { } house || house == House;

    /// <summary>One after the other.</summary>
    protected Steps LetAllOut()
    {
        while (arriving.Count > 0)
        {
            var next = arriving[0];
            arriving.Remove(next);
            yield return Wait.For(ComeOut(next));
        }
    }

    /// <summary>Somebody steps into the scene.</summary>
    protected virtual Steps ComeOut(PaletteObject someone)
    {
        Release(someone);
        yield break;
    }

    protected void Release(PaletteObject someone)
    {
        someone.Node.SetActive(true);
        someone.SetParent(null);
        BelongToScene(someone);
        someone.OnReleased();
    }

    /// <summary>With whoever is on its arm.</summary>
    protected static void BelongToScene(IObject leaver)
    {
        foreach (var someone in leaver.Node.GetAllBelow<PaletteObject>(includeInactive: true)) someone.StayInScene();
    }

    /// <summary>The other scene could not be opened, so everybody is still here.</summary>
    protected abstract void OnLeftBehind();

    /// <summary>Whether its world has a scene of that name.</summary>
    protected bool IsInItsWorld(string scene) => GameManager_2.Instance.GameSceneData.scenesData
        .FirstOrDefault(place => place.islandName == islanName)?.sceneName.Any(entry => entry.sceneName == scene) == true;

    /// <summary>From now on it leads there, and to nobody else's saved state.</summary>
    protected void LeadTo(string scene, IslandNames world) =>
        (sceneName, sceneID, islanName) = (scene, GameSceneDataScriptable.SceneIdOf(scene), world);

    /// <summary>
    /// For ways inside a house or along a line: the next floor or station is no step on the way back, as with the arrows. Where content
    /// names no world, that is the child's own rooms.
    /// </summary>
    protected void LeadToNeighbour()
    {
        if (islanName == IslandNames.None) islanName = IslandNames.SceneCreator;
        GameManager_2.Instance.ChangeStack(SceneNames.LevelSelectionScene);
    }

    /// <summary>It ends with this scene, unless that stays.</summary>
    Steps AwaitDeparture()
    {
        yield return Wait.Until(() => !SceneBuilder.Instance.IsSceneLoading);
        isLeaving = false;
        OnLeftBehind();
    }
}
