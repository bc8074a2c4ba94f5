using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.FireStation;

/// <summary>
/// A toy town that a tap makes large. One house after the other burns there, and a tap on it sends the toy engine to put the fire out.
/// When all are out the town goes away.
/// </summary>
/// <remarks>Not to be confused with <see cref="FireControlMinigameManager"/>, the picture with its hose.</remarks>
public sealed class FireControlMiniGameManager : FireGame
{
    /// <summary>The towns, each with a <see cref="FireControlMiniGame_Frame"/>.</summary>
    [OnDemand] public List<Template> frames = [];

    public FireControlMiniGame_Frame? selectedFrame => loadedLevel?.GetBelow<FireControlMiniGame_Frame>(includeInactive: true);

    protected override List<Template> Levels => frames;

    /// <summary>While a town is still leaving it comes back, and otherwise another one.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isOpen && canvas.IsMoving) return false;
        if (isOpen || !canvas.IsMoving || selectedFrame?.IsSaved != false) SelectFrame();
        Lerpdown();
        return true;
    }

    public void SelectFrame()
    {
        BringAnother();
        selectedFrame?.StartNextFire();
    }
}

/// <summary>One toy town, in which one house after the other burns.</summary>
public sealed class FireControlMiniGame_Frame : IOTapTarget
{
    /// <summary>What burns, beginning with the second.</summary>
    [Own] public List<FirePosition_MiniGame> fires = [];

    int i;

    public bool IsSaved => fires.TrueForAll(fire => fire.isFireextinguished);

    /// <summary>What burns now.</summary>
    public FirePosition_MiniGame? Burning => IsSaved ? null : fires[i];

    public void StartNextFire()
    {
        if (AreAllFiresExtinguished()) return;
        i = (i + 1) % fires.Count;
        Log.Info($"{i}");
        foreach (var fire in fires) fire.Burn(fire == fires[i]);
    }

    /// <summary>Whether all fires of this town are out. If they are, the game is won.</summary>
    public bool AreAllFiresExtinguished()
    {
        if (fires.Count == 0 || !IsSaved) return false;
        Node.GetAbove<FireControlMiniGameManager>()?.Win();
        return true;
    }
}

/// <summary>A house in a toy town, which may burn.</summary>
public sealed class FirePosition_MiniGame : IOTapTarget
{
    /// <summary>The engine that comes.</summary>
    [Own] public FireTruck_MiniGame fireTruck = null!;

    /// <summary>Its road.</summary>
    [Own] public IOPath_ChangeDirection startPath = null!;

    /// <summary>The flames.</summary>
    [Own] public Node fireParticles = null!;

    /// <summary>The engine's clip at this house.</summary>
    public string animString = "anim1";

    [Own] FireControlMiniGame_Frame frame = null!;

    public bool isFireextinguished { get; private set; }

    public override void Init()
    {
        base.Init();
        frame = Node.GetAbove<FireControlMiniGame_Frame>()!;
        startPath.OnPathCompleted += ExtinguishFire;
    }

    /// <summary>While the engine is on its way there is nothing to do but watch.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (frame.Burning == this && fireTruck.isAtStart) startPath.StartJourney(fireTruck);
        Squash(-2);
        return true;
    }

    public void Burn(bool burns)
    {
        fireParticles.LocalScale = Vector2.One;
        fireParticles.Show(burns);
    }

    public void StartTruckAnimation() => fireTruck.StartTruck(animString, fireParticles);

    /// <summary>
    /// The engine has come. The rest runs in the room, so that a town that is put away while its last fire goes out is saved all the same.
    /// </summary>
    public void ExtinguishFire(IObject truck)
    {
        if (frame.Burning == this) Node.GetAbove<FireControlMiniGameManager>()?.Run(PutOut());
    }

    /// <summary>The next house burns when the engine is at home again.</summary>
    Steps PutOut()
    {
        StartTruckAnimation();
        yield return Wait.For(fireTruck.ScaleFire());
        if (IsDestroyed) yield break;
        fireParticles.Show(false);
        isFireextinguished = true;
        fireTruck.animator.Play("anim0");
        startPath.StartReturnJourney(fireTruck);
        yield return Wait.Until(() => !startPath.IsBusy);
        if (IsDestroyed) yield break;
        fireTruck.IsTruckAtStartPos();
        frame.StartNextFire();
    }
}

/// <summary>The toy engine. It plays "anim0" on the road.</summary>
public sealed class FireTruck_MiniGame : IOSimple
{
    const float ShrinkPerSecond = 0.5f, Out = 0.01f;

    /// <summary>Its clips.</summary>
    [Own] public Animator animator = null!;

    [Own] Node? fireInstance;

    public bool isAtStart { get; private set; } = true;

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    /// <summary>It knows where it burns.</summary>
    public override bool OnTap(Vector2 point, int pointerId) =>
        Node.GetAbove<FireControlMiniGame_Frame>()?.Burning?.OnTap(point, pointerId) == true;

    /// <summary>It is at work at those flames.</summary>
    public void StartTruck(string state, Node flames)
    {
        animator.Play(state);
        (isAtStart, fireInstance) = (false, flames);
    }

    public void IsTruckAtStartPos() => isAtStart = true;

    public void ExtinguishFire() => Run(ScaleFire());

    public Steps ScaleFire()
    {
        while (fireInstance is { LocalScale.X: >= Out } flames)
        {
            flames.LocalScale = Vector2.Max(flames.LocalScale - new Vector2(ShrinkPerSecond * Stage.TickSeconds), Vector2.Zero);
            yield return Wait.Frame;
        }
    }
}
