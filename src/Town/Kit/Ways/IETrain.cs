using Wuvi.Characters;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Kit.Ways;

/// <summary>
/// A train to one other scene. A tap opens its doors; all who wait on its platforms walk in one after the other and sit down, and it
/// leaves with them. In the other scene such a train brings them, they get out, and it goes away empty and comes back for the next ones.
/// </summary>
/// <remarks>
/// Its clips: "idle" stands there, "ready" opens the doors, "anim0" comes in, "anim1" leaves, "returns" comes back, shut.
/// </remarks>
public sealed class IETrain : Portal
{
    const float SecondsAway = 0.5f;

    /// <summary>Its carriages, in the order in which those who arrive are shared out.</summary>
    [Own] public List<IETrainBogie> bogies = [];

    /// <summary>All its wheels, which roll as far as it goes.</summary>
    [Own] public List<Node> wheels = [];

    /// <summary>From a wheel's middle to its rim.</summary>
    [Span] public float wheelRadius = 0.45f;

    /// <summary>Heard while it comes or goes.</summary>
    public AudioObject train_Sound = new();

    /// <summary>Its answer to a tap on the way.</summary>
    [SoundKey] public string? whistle;

    /// <summary>It only brings people: a tap does not send it off.</summary>
    public bool isTrainScene;

    /// <summary>Whoever sits in it when the child leaves by another way comes along to the next scene that has a train.</summary>
    public bool isSaveTeleporter;

    /// <summary>Everybody whom it has brought and who has not got out yet.</summary>
    readonly Links<PaletteObject> childs = new();

    readonly Links<CharacterBehaviour> characters = new();

    [Own] Animator anim = null!;
    [Own] AudioSource audioSc = null!;
    Vector3 home;

    /// <summary>It has brought people, and does not leave for another scene with them.</summary>
    bool isFromJSon;

    /// <summary>It stands there, and a tap sends it off.</summary>
    public bool readyToTap { get; private set; } = true;

    public override string TabKey => "TrainPortal";

    public override bool IsWayOut => true;

    public override void Init()
    {
        base.Init();
        (anim, audioSc, home) = (Get<Animator>()!, Node.Add<AudioSource>(), Node.Position);
        SettingIsystem();
    }

    public void SettingIsystem()
    {
        foreach (var bogie in bogies) bogie.SetISystem(iSystem);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        float turn = -(Node.Position.X - home.X) / wheelRadius * 180 / MathF.PI;
        foreach (var wheel in wheels) wheel.Flourish.Turn = turn;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isTrainScene) return false;
        if (!readyToTap)
        {
            // It has its way to finish, but it has heard.
            iSystem.Audio.PlayOneShot(whistle);
            return false;
        }
        (isFromJSon, readyToTap) = (false, false);
        foreach (var someone in bogies.SelectMany(bogie => bogie.platform.Waiting)) someone.Squash(2);
        TrainSound();
        anim.Restart("ready");
        return true;
    }

    /// <summary>For the end of the clips "ready" and "anim0": it stands there with open doors.</summary>
    public void ArrivedAtStation()
    {
        StopTrainSound();
        foreach (var bogie in bogies)
            if (isFromJSon) bogie.StartUnloading();
            else bogie.EnabledInteraction();
    }

    public bool IsAllBogieLoaded() => bogies.TrueForAll(bogie => bogie.loaded);

    public bool allBogiesLoaded() => IsAllBogieLoaded();

    public bool allBogiesUnloaded() => bogies.TrueForAll(bogie => bogie.unloaded);

    /// <summary>All of one carriage sit. Those who arrive sit before the train comes into sight.</summary>
    public void BogieLoaded()
    {
        if (!IsAllBogieLoaded()) return;
        if (isFromJSon) ComeIn("anim0");
        GoForNextStation();
    }

    /// <summary>All of one carriage have got out.</summary>
    public void BogieUnloaded()
    {
        if (allBogiesUnloaded()) Leave();
    }

    public void GoForNextStation()
    {
        if (!isFromJSon && IsAllBogieLoaded()) Leave();
    }

    /// <summary>For the end of the clip "anim1": it is out of sight.</summary>
    public void AnimationEnd()
    {
        if (isFromJSon) Run(ComeBack());
        else OpenRandomScene();
    }

    public void TrainSound() => train_Sound.PlayOn(audioSc, iSystem.Audio);

    public void StopTrainSound() => audioSc.Stop();

    public override void OpenRandomScene()
    {
        LeadToNeighbour();
        base.OpenRandomScene();
    }

    public override bool IsTaking(PaletteObject someone) => (IsOnJourney || isSaveTeleporter) && someone.Node.IsWithin(Node);

    public override void PortalOut(PaletteObject someone, JsonNode? state)
    {
        (isFromJSon, readyToTap) = (true, false);
        childs.Add(someone);
        base.PortalOut(someone, state);
        anim.Play("away");
        if (someone is not CharacterBehaviour person) return;
        characters.Add(person);
        arriving.Remove(person);
        person.Node.SetActive(true);
    }

    /// <summary>Half of them sit in the first carriage, the others in the second.</summary>
    public override void AfterCharactersLoad()
    {
        if (childs.Count == 0) return;
        List<CharacterBehaviour> all = [.. characters];
        int half = all.Count / 2;
        foreach (var (place, bogie) in bogies.Index())
            bogie.OnSceneLoadEnabledInteraction(place switch { 0 => all[..half], 1 => all[half..], _ => [] });
    }

    /// <summary>It comes into sight when the curtain is open, and all get out.</summary>
    public override Steps OnSceneLoad(PaletteObject someone)
    {
        iSystem.scrollingListner.ChangeCameraPosition(home.AsVector2());
        while (SceneBuilder.Instance.IsTravelling) yield return Wait.Frame;
        ComeIn("anim0");
        yield return Wait.Until(allBogiesUnloaded);
        yield return Wait.For(LetAllOut());
    }

    public override bool Obstructs(IObject thing) => bogies.Count > 0 && !thing.ReachesBelow(PlatformHeight);

    /// <summary>What is let go over it lands on the platform, and not on the rails.</summary>
    protected override void SendAway(IObject thing) => OwnFloor.LetFall(thing, PlatformHeight);

    /// <summary>Whoever is out of it belongs to this scene.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is PaletteObject someone) LetGo(someone);
    }

    internal void LetGo(PaletteObject someone)
    {
        if (childs.Remove(someone)) BelongToScene(someone);
    }

    float PlatformHeight => bogies[0].paths[0].Position.Y;

    internal bool IsBoarding => bogies.Exists(bogie => bogie.IsBoarding);

    /// <summary>Its free seats, the nearest first.</summary>
    internal IEnumerable<IOChair> SeatsNear(float x) =>
        bogies.SelectMany(bogie => bogie.FreeSeats).OrderBy(seat => Math.Abs(seat.Position.X - x));

    /// <summary>A pet that has lost its arm on the way gets out last.</summary>
    protected override Steps ComeOut(PaletteObject someone)
    {
        someone.Position = home with { Z = someone.Position.Z };
        return base.ComeOut(someone);
    }

    /// <summary>It admits nobody itself: its carriages do.</summary>
    protected override bool Admits(IObject thing) => false;

    /// <summary>It comes back with everybody.</summary>
    protected override void OnLeftBehind() => Run(ComeBack());

    void ComeIn(string clip)
    {
        TrainSound();
        anim.Restart(clip);
    }

    void Leave()
    {
        foreach (var bogie in bogies) bogie.DisabledInteraction();
        ComeIn("anim1");
    }

    Steps ComeBack()
    {
        yield return Wait.Seconds(SecondsAway);
        ComeIn("returns");
        yield return Wait.Until(() => anim.HasEnded);
        StopTrainSound();
        anim.Play("idle");
        (isFromJSon, readyToTap) = (false, true);
        foreach (var bogie in bogies) bogie.IsOpen = true;
    }
}
