using Wuvi.Kit.Paths;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>
/// Washes the engine for as long as it is held over it. The brush rubs the dirt off and leaves foam; the jet, which hangs on a hose, washes
/// both away.
/// </summary>
public sealed class IOBrushFGF : IOSimple
{
    /// <summary>Left of this the jet points to the right, and from there on to the left: the x of the engine's middle.</summary>
    const float TurnsAt = 15;

    /// <summary>The brush; otherwise it is the jet, and needs a <see cref="Kit.Panels.LoosePart"/>.</summary>
    public bool isBrush;

    /// <summary>The part of the tool that washes what it touches.</summary>
    [Own] public Collider areaCollider = null!;

    /// <summary>The jet's spray.</summary>
    [Own] public Particles? waterShowerParticle;

    /// <summary>Scrubs in the clip "anim1" and rests in "anim0"; left out, its own.</summary>
    [Own] public Animator? BrushAnimator;

    /// <summary>Heard for as long as the brush is held.</summary>
    [SoundKey] public string? rubbingSound;

    /// <summary>Heard for as long as the jet is held.</summary>
    [SoundKey] public string? waterJetSound;

    /// <summary>The degrees by which the jet tilts at work.</summary>
    public float toRotate;

    /// <summary>How far the jet's hose reaches.</summary>
    [Span] public float radius = 8;

    /// <summary>The jet's hose.</summary>
    [Own] public Rope? cord;

    [Own] readonly List<Collider> dirtColliders = new(100);
    [Own] AudioSource voice = null!;
    Vector2 initPos;
    float tilt;

    public bool isHovering { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.SPOUNGE;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.DELETE, ID.CHARACTER_HAND, ID.BASKET, ID.CHAIR, ID.DUSTBIN, ID.GAP, ID.TRASH, ID.BUCKET,
            ID.FIREENGINE, ID.STAIN, ID.FOAM);
        initPos = Position.AsVector2();
        BrushAnimator ??= Get<Animator>();
        voice = Node.GetOrAddComponent<AudioSource>();
        Rest();
    }

    public override void IUpdate()
    {
        if (isHovering)
        {
            if (!isBrush) RotatePipe(true);
            if (isBrush) CleanDirtShowFoam();
            else CleanEveryThingUnderneath();
        }
        base.IUpdate();
        cord.KeepBehind(this);
    }

    public override Vector3 OnPositionUpdate(Vector3 position) =>
        base.OnPositionUpdate(isBrush || !IsSelected ? position : position.Within(radius, initPos));

    public override void OnSelected()
    {
        base.OnSelected();
        if (isBrush) PlayWashingSound();
        else PlayWaterJetSound();
    }

    public void PlayWashingSound() => PlayEndlessly(rubbingSound);

    public void PlayWaterJetSound() => PlayEndlessly(waterJetSound);

    public override void OnReleased()
    {
        voice.Stop();
        RotatePipe(false);
        Rest();
        base.OnReleased();
    }

    /// <summary>It is at work over all of the engine, but only a patch is washed.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        isHovering = IsWashable(interactor);
        if (isHovering || interactor is IOFireEngineManager) Work();
        return isHovering;
    }

    public override bool OnHover(IEntity interactor) => isHovering = IsWashable(interactor);

    public override void OnHoverExit(IEntity interactor) => isHovering = false;

    /// <summary>The jet always points at the engine's middle.</summary>
    public void RotatePipe(bool works)
    {
        if (isBrush) return;
        bool isBeyond = works && Position.X >= TurnsAt;
        if (LocalScale.X < 0 != isBeyond) LocalScale = new(isBeyond ? -1 : 1, 1);
        this.TiltTo(ref tilt, !works ? 0 : isBeyond ? toRotate : -toRotate);
    }

    /// <summary>By class too, for other things share those kinds.</summary>
    static bool IsWashable(IEntity entity) => entity is IOFoamFGF or ChangeAlpha;

    void PlayEndlessly(string? sound) => iSystem.Audio.PlayOn(voice, sound, endlessly: true);

    /// <summary>One tick of the brush.</summary>
    void CleanDirtShowFoam() => ForEachPatch(patch =>
    {
        if (patch.isObjectFoam) patch.FadeIn();
        else patch.FadeOut();
    });

    /// <summary>One tick of the jet.</summary>
    void CleanEveryThingUnderneath() => ForEachPatch(patch => patch.FadeOut());

    void ForEachPatch(Action<IOFoamFGF> wash)
    {
        Stage.Colliders.Touching(areaCollider, dirtColliders);
        foreach (var patch in dirtColliders.Select(hit => iSystem.GetIEntityByInstanceId(hit.InstanceId)).Union(UnderFinger())
            .OfType<IOFoamFGF>())
            wash(patch);
        dirtColliders.Clear();
    }

    void Work()
    {
        BrushAnimator?.Play("anim1");
        waterShowerParticle?.playing = true;
    }

    void Rest()
    {
        BrushAnimator?.Play("anim0");
        waterShowerParticle?.playing = false;
    }
}
