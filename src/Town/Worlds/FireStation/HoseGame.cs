using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.FireStation;

/// <summary>A picture of a fire that a tap makes large. The hose on it puts the flames out.</summary>
/// <remarks>Not to be confused with <see cref="FireControlMiniGameManager"/>, the toy town with its engine.</remarks>
public sealed class FireControlMinigameManager : FireGame
{
    /// <summary>The pictures, each with a <see cref="FireControlScene"/>.</summary>
    [OnDemand] public List<Template> scenesList = [];

    public FireControlScene? scene => loadedLevel?.GetBelow<FireControlScene>(includeInactive: true);

    protected override List<Template> Levels => scenesList;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (canvas.IsMoving) return false;
        SelectFrame();
        Lerpdown();
        return true;
    }

    public void SelectFrame() => BringAnother();
}

/// <summary>One picture of a fire, which a tap makes large.</summary>
public sealed class FireControlScene : IOTapTarget
{
    const int Pieces = 40;

    /// <summary>Its flames.</summary>
    [Own] public List<FireParticle> fire = [];

    /// <summary>Flies about when all flames are out.</summary>
    [Own] public Particles confetti = null!;

    /// <summary>All flames are out, and that has been told.</summary>
    public bool IsFireExtinguish { get; private set; }

    /// <summary>Asked whenever the hose has left a flame.</summary>
    public void IsFireExtinguished()
    {
        if (IsFireExtinguish || fire.Count == 0 || !fire.TrueForAll(flame => flame.IsOut)) return;
        IsFireExtinguish = true;
        PlayWinParticlesyatem();
        Node.GetAbove<FireControlMinigameManager>()?.Win();
    }

    public void PlayWinParticlesyatem() => confetti.Burst(Pieces);
}

/// <summary>
/// A flame in a picture of a fire. It shrinks to half its size each time that it is watered for a moment, and three times put it out.
/// </summary>
public sealed class FireParticle : IOTapTarget
{
    const float SmallestFlame = 0.25f;

    float size = 1;

    public bool IsOut => size < SmallestFlame;

    public override void Init()
    {
        (id, isStatic) = (ID.FIRE_INSTANCE, true);
    }

    /// <summary>A finger does not help, but the hose shows that it would.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-4);
        Node.GetAbove<FireControlScene>()?.Node.GetBelow<WaterPipe>()?.Beckon();
        return true;
    }

    public void ExtinguishFire()
    {
        size /= 2;
        LocalScaleLerped = new(IsOut ? 0 : size);
    }
}

/// <summary>The hose's nozzle. It sprays for as long as it is held, and goes home by itself: it needs a <see cref="LoosePart"/>.</summary>
public sealed class WaterPipe : IOSimple
{
    const float SecondsToHalve = 0.5f, SecondsToBeckon = 0.7f;

    /// <summary>Where it can be dragged to.</summary>
    [Own] public Collider boxCollider = null!;

    /// <summary>Where its water reaches; left out, where it can be touched.</summary>
    public Shape? newInteracteeCollider;

    /// <summary>The water: "anim1" while it runs, and "anim0".</summary>
    [Own] public Animator smokeAnim = null!;

    /// <summary>Heard while it runs.</summary>
    [SoundKey] public string? spraySound;

    [Own] AudioSource voice = null!;
    float wateringTime;

    protected override Shape? CarriedReach => newInteracteeCollider;

    public override void Init()
    {
        base.Init();
        id = ID.PIPE_NOZZLE;
        onReleaseFilter.AddInteractors(ID.FIRE_INSTANCE);
        voice = Node.GetOrAddComponent<AudioSource>();
        Stop();
    }

    /// <summary>It stays on the picture.</summary>
    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(boxCollider.Bounds.Nearest(position));

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) is not { } pressed) return null;
        smokeAnim.Play("anim1");
        iSystem.Audio.PlayOn(voice, spraySound, endlessly: true);
        return pressed;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        Stop();
        return base.OnPointerUp(point, pointerId);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        wateringTime = 0;
        return interactor is FireParticle { IsOut: false } || base.OnHoverEnter(interactor);
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not FireParticle flame) return base.OnHover(interactor);
        wateringTime += Stage.TickSeconds;
        if (wateringTime <= SecondsToHalve) return true;
        wateringTime = 0;
        flame.ExtinguishFire();
        return !flame.IsOut;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        Node.GetAbove<FireControlScene>()?.IsFireExtinguished();
    }

    /// <summary>It splashes a little where it lies: take me!</summary>
    public void Beckon()
    {
        if (IsSelected) return;
        Squash(5);
        smokeAnim.Play("anim1");
        LateExec(() => { if (!IsSelected) Stop(); }, Wait.Seconds(SecondsToBeckon));
    }

    void Stop()
    {
        smokeAnim.Play("anim0");
        voice.Stop();
    }
}

/// <summary>Puts the picture away.</summary>
public sealed class CloseFireControlMinigame : IPanelCloser
{
    /// <summary>Whose picture; left out, the one that it is on.</summary>
    public Link<FireControlMinigameManager> minigame;

    protected override void TellOwner() => (minigame.Value ?? Node.GetAbove<FireControlMinigameManager>())?.CloseMiniGame();
}
