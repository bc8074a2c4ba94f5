using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Kit.Ways;

/// <summary>One place that a gate may lead to.</summary>
[Settings]
public sealed class ScenesList
{
    /// <summary>The scene to which the gate may lead.</summary>
    public string sceneName = "";

    /// <summary>The world that the scene belongs to.</summary>
    public IslandNames islandName = IslandNames.None;
}

/// <summary>
/// A magic gate. It opens while it is in view. Whom the child puts into it shrinks into its swirl, the view goes after, and both come out
/// of another scene's gate, drawn by lot.
/// </summary>
public sealed class TelePorter : Portal
{
    const float Near = 0.5f, ZoomPerTick = 0.05f, StepSeconds = 0.05f, Growth = 10, Haste = 7, Tiny = 0.1f, FullSize = 0.95f;

    const int TouchSparks = 14;

    const string OpeningSound = "ways/gate-opens", SwallowingSound = "ways/gate-swallows", GivingSound = "ways/gate-gives";

    /// <summary>From the mouth to where people are in full size.</summary>
    static readonly Vector3 WayOut = new(-2, -2, -1);

    /// <summary>From there they look for a free place: in these rows, from the floor's far edge, and in such steps.</summary>
    static readonly float[] Rows = [0, 0.8f, 1.5f, 2.1f];

    const float StepAcross = 0.5f, Swirl = 3;

    /// <summary>To cover a part of a machine is as bad as to go ten times as far.</summary>
    const float Walk = 0.1f;

    /// <summary>So many of the best places are asked whom she would hide there.</summary>
    const int MostPlaces = 40;

    /// <summary>Sparks while it opens, while it closes, and as long as it is open.</summary>
    [Own] public Particles particleEffect = null!, particleEffectClosed = null!, openParticleEffect = null!;

    /// <summary>The middle of the swirl.</summary>
    [Place] public Vector3 mouth;

    /// <summary>Where it leads; left out, to every scene that has a gate.</summary>
    public List<ScenesList> scensList = [];

    /// <summary>It only lets people out, and is gone after that.</summary>
    public bool isExitPortal;

    /// <summary>It is opening or closing.</summary>
    bool portalCall;

    /// <summary>Who is on the way into it.</summary>
    readonly Links<PaletteObject> entering = new();

    /// <summary>The view is on the way into it, and it takes nobody else along.</summary>
    bool isFollowed;

    /// <summary>Found while somebody is swallowed, for it takes reading.</summary>
    Task<List<ScenesList>>? otherGates;

    TimedTask? zoom;
    [Own] Animator animator = null!;

    public override bool IsWayOut => true;

    bool IsOpen => openParticleEffect.playing;

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>()!;
        animator.Play("closed");
        foreach (string key in (string[])[OpeningSound, SwallowingSound, GivingSound]) iSystem.Audio.GetAudioKey(key);
        particleEffect.playing = particleEffectClosed.playing = openParticleEffect.playing = false;
    }

    /// <summary>Nothing of it is saved.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node;

    public override void IUpdate()
    {
        base.IUpdate();
        if (portalCall || isExitPortal || (entering.Count > 0 || IsOnJourney || iSystem.IsInsideCamera(Position.AsVector2())) == IsOpen)
            return;
        Run(IsOpen ? PortalDisable() : PortalEnable());
    }

    public Steps PortalEnable()
    {
        portalCall = true;
        particleEffectClosed.playing = false;
        particleEffect.playing = true;
        animator.Play("opening");
        PlaySound(OpeningSound);
        yield return Wait.Seconds(3);
        openParticleEffect.playing = true;
        animator.Play("open");
        portalCall = false;
        yield return Wait.Seconds(1);
        particleEffect.playing = false;
    }

    public Steps PortalDisable()
    {
        portalCall = true;
        Log.Info("Disabling Portal");
        particleEffectClosed.playing = true;
        animator.Play("closing");
        yield return Wait.Seconds(1);
        openParticleEffect.playing = particleEffect.playing = false;
        animator.Play("closed");
        yield return Wait.Seconds(2);
        particleEffectClosed.playing = false;
        portalCall = false;
    }

    public override bool Suits(IObject thing) => thing is PaletteObject { IsGrownCharacter: true };

    /// <summary>It says no to babies and pets, too.</summary>
    public override bool SeemsToTake(IObject thing) => thing is PaletteObject && IsPutInto(thing);

    /// <summary>Before a gate that is still opening she waits.</summary>
    protected override void Receive(IObject thing)
    {
        var someone = (PaletteObject)thing;
        entering.Add(someone);
        var content = Stage.Content;
        if (scensList.Count == 0) otherGates ??= Stage.InBackground(() => GatesIn(content));
        someone.SetParent(this);
        someone.MoveTo(new(someone.LocalPosition.AsVector2(), mouth.Z), isLocal: true);
        Run(CharacterInPortal(someone));
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not PaletteObject someone) return;
        entering.Remove(someone);
        // A finger may have pulled her out while she shrank or grew.
        someone.ToggleAllColliders(true);
        someone.LocalScaleLerped = someone.OwnSize;
    }

    /// <summary>A finger alone does not go through, but the gate feels it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2.5f);
        particleEffect.Burst(TouchSparks);
        PlaySound(GivingSound);
        return true;
    }

    public override void OpenRandomScene()
    {
        if (Destinations() is not { Count: > 0 } places)
        {
            Complain("there is no other gate to lead to", nameof(scensList));
            OnLeftBehind();
            return;
        }
        var place = places[Stage.Random.Next(places.Count)];
        LeadTo(place.sceneName, place.islandName);
        GameManager_2.Instance.ChangeStack(SceneNames.LevelSelectionScene);
        base.OpenRandomScene();
    }

    /// <summary>Into any scene of the catalogue, but for this world and the one that was left last in this way.</summary>
    public void OpenAllRandomScene()
    {
        var catalogue = GameManager_2.Instance.GameSceneData;
        var world = SceneBuilder.Instance.currentConfigData.GetWorldName();
        var places = catalogue.scenesData.Where(place => place.sceneName.Count > 0)
            .Where(place => place.islandName != world && place.islandName != catalogue.lastVisitIsland).ToList();
        if (places.Count == 0) return;
        var chosen = places[Stage.Random.Next(places.Count)];
        LeadTo(chosen.sceneName[Stage.Random.Next(chosen.sceneName.Count)].sceneName, chosen.islandName);
        catalogue.lastVisitIsland = world;
        base.OpenRandomScene();
    }

    /// <summary>The new scene is first seen from inside the swirl.</summary>
    public override void PortalOut(PaletteObject someone, JsonNode? state)
    {
        base.PortalOut(someone, state);
        if (zoom is not { IsRunning: true }) zoom = Run(HoldView());
    }

    public override Steps OnSceneLoad(PaletteObject someone)
    {
        iSystem.scrollingListner.ChangeCameraPosition(Position.AsVector2());
        while (SceneBuilder.Instance.IsTravelling) yield return Wait.Frame;
        if (!IsOpen && !portalCall) Run(PortalEnable());
        yield return Wait.For(FadeIn());
        yield return Wait.For(LetAllOut());
        if (isExitPortal) Node.Destroy();
    }

    protected override Steps ComeOut(PaletteObject someone) => CharacterOutPortal(someone);

    /// <summary>Only whom the child puts there: whoever has just come out of it must not fall back in.</summary>
    protected override bool Admits(IObject thing) =>
        !isFollowed && !IsOnJourney && !isExitPortal && thing.HeldAt != null && IsPutInto(thing);

    /// <summary>Held by the head, with the pointer in the swirl, somebody's legs hang far below it; but not onto a seat before it.</summary>
    bool IsPutInto(IObject someone) => !someone.ReachesBelow(Bottom) || (someone.HeldAt is { } pointer && IsOverlapPoint(pointer)
        && !someone.MeantFor.Any(seat => seat.Node.IsDrawnBefore(Node) && someone.CanBeGivenTo(seat)));

    protected override void OnLeftBehind()
    {
        zoom?.Stop();
        isFollowed = false;
        foreach (var someone in entering.ToList()) PortalOut(someone, null);
        entering.Clear();
    }

    Steps CharacterInPortal(Link<PaletteObject> traveller)
    {
        bool HasLeft() => traveller.Value is not { } someone || !entering.Contains(someone);
        yield return Wait.Until(() => IsOpen || HasLeft());
        if (!HasLeft()) PlaySound(SwallowingSound);
        while (!HasLeft() && traveller.Value is { } someone && Math.Abs(someone.LocalScale.X) > Tiny)
        {
            someone.ToggleAllColliders(false);
            someone.LocalScale *= 1 - Share(Growth);
            someone.MoveTo(mouth - Vector3.UnitY * someone.Height / 2, new LerpFunction(Easing.Linear, Share(Haste)), isLocal: true);
            yield return Wait.Seconds(StepSeconds);
        }
        yield return Wait.Seconds(StepSeconds);
        if (isFollowed || !AreAllIn()) yield break;
        // Whoever is still held before it goes in as well, and the view follows the last one.
        iSystem.iInputSystem?.ReleaseAllPointers();
        if (AreAllIn()) yield return Wait.For(FadeOut());
    }

    bool AreAllIn() => entering.Count > 0 && entering.All(someone => Math.Abs(someone.LocalScale.X) <= Tiny);

    /// <summary>The view flies into the swirl, and stays there until the curtain hides it.</summary>
    Steps FadeOut()
    {
        isFollowed = true;
        for (float step = 0; step < 1;)
        {
            LookInto(step = Math.Min(1, step + ZoomPerTick));
            yield return Wait.Frame;
        }
        zoom = Run(HoldView());
        if (otherGates is { IsCompleted: false }) yield return Wait.Until(() => otherGates.IsCompleted);
        OpenRandomScene();
    }

    Steps FadeIn()
    {
        zoom?.Stop();
        for (float step = 1; step > 0;)
        {
            LookInto(step = Math.Max(0, step - ZoomPerTick));
            yield return Wait.Frame;
        }
    }

    Steps CharacterOutPortal(Link<PaletteObject> traveller)
    {
        yield return Wait.Until(() => IsOpen);
        yield return Wait.Seconds(StepSeconds);
        if (traveller.Value is not { } arrived) yield break;
        PlaySound(GivingSound);
        var goal = mouth + WayOut;
        (arrived.LocalPosition, arrived.LocalScale) = (mouth, Vector2.Zero);
        arrived.Node.SetActive(true);
        while (traveller.Value is { } someone && someone.Parent == this && someone.LocalScale.X < FullSize)
        {
            someone.LocalScale = Vector2.Lerp(someone.LocalScale, Vector2.One, Share(Growth));
            someone.MoveTo(goal, new LerpFunction(Easing.Linear, Share(Haste)), isLocal: true);
            yield return Wait.Seconds(StepSeconds);
        }
        if (traveller.Value is not { } free) yield break;
        if (free.Parent != this)
        {
            BelongToScene(free);
            yield break;
        }
        free.LocalScale = free.OwnSize;
        free.ToggleAllColliders(true);
        free.SetParent(null);
        BelongToScene(free);
        StepAside(free);
    }

    /// <summary>Onto the floor in view, where she covers no machine, or as little as possible.</summary>
    void StepAside(PaletteObject newcomer)
    {
        var (floor, start) = (OwnFloor.Top, newcomer.Position.X);
        var view = Bounds.Around(iSystem.CameraPosition, iSystem.cameraSize);
        List<Bounds> machines = [.. iSystem.Objects
            .Where(other => other is { IsStatic: true, TouchCollider.IsLive: true } and not IOWrapper)
            .Where(other => other != this && other != iSystem.scrollingListner)
            .Select(other => other.TouchCollider.Bounds).Append(Bounds.Around(Node.ToWorld(mouth).AsVector2(), new(Swirl)))];
        OwnFloor.LetFall(newcomer, (
            from row in Rows
            from step in Enumerable.Range(0, (int)(view.Size.X / StepAcross))
            let foot = new Vector2(view.Left + step * StepAcross, floor - row)
            let place = Sight.PlaceOf(newcomer, foot.X, foot.Y)
            // The drawer's handle is before the nearer rows.
            where place.Left > view.Left && place.Right < view.Right - (row > 0 ? IEMainGround.HandleCorner : 0)
            orderby machines.Sum(place.Shared) + Walk * Math.Abs(foot.X - start)
            select foot).Take(MostPlaces));
    }

    Steps HoldView()
    {
        while (true)
        {
            LookInto(1);
            yield return Wait.Frame;
        }
    }

    /// <param name="step">From the whole view (0) into the middle of the swirl (1).</param>
    void LookInto(float step)
    {
        var camera = iSystem.Camera;
        camera.orthographicSize = float.Lerp(Camera.NormalSize, Near, step);
        var middle = Vector2.Lerp(iSystem.CameraPosition, Node.ToWorld(mouth).AsVector2(), step);
        camera.Node.Position = new(middle, InteractiveSystem.CameraDepth);
    }

    static float Share(float perSecond) => Math.Min(1, Stage.TickSeconds * perSecond);

    List<ScenesList> Destinations() =>
        [.. (otherGates?.GetAwaiter().GetResult() ?? scensList).Where(place => place.sceneName != iSystem.Layout?.Name)];

    /// <summary>Gates find each other: a scene is among their goals as soon as its file places one.</summary>
    public static List<ScenesList> GatesIn(ContentLibrary content)
    {
        var known = new Dictionary<string, bool>();
        return ContentLibrary.Gather(content.Files.All(AssetKind.Scene), scene => scene.ReadJson() is var json
            && json["fixed"]?.Items.Any(entry => IsGate(entry.Required("is").Guid)) == true
                ? new ScenesList { sceneName = scene.Guid, islandName = GameSceneDataScriptable.WorldOf(json) }
                : null);

        bool IsGate(string guid)
        {
            if (known.TryGetValue(guid, out bool isGate)) return isGate;
            var json = content.Files.Find(AssetKind.Template, guid)?.ReadJson();
            return known[guid] = json?[nameof(TelePorter)] is { } gate
                ? gate[nameof(isExitPortal)]?.Flag != true
                : json?["like"] is { } like && IsGate(like.Guid);
        }
    }
}
