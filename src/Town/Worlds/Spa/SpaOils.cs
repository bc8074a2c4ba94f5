using Wuvi.Kit.Water;

namespace Wuvi.Worlds.Spa;

/// <summary>A bottle that drips: its clip "anim1" while it does, "anim0" at rest, and the drops are heard.</summary>
public abstract class DrippingBottle : IOSimple
{
    /// <summary>Heard while it drips.</summary>
    [SoundKey] public string? liquidDropSound = "water drop sound";

    /// <summary>Shows the drops; left out, its own.</summary>
    [Own] public Animator? animator;

    [Own] AudioSource audioS = null!;

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
        audioS = Node.GetOrAddComponent<AudioSource>();
    }

    protected void Drip() => iSystem.Audio.PlayOn(audioS, liquidDropSound, endlessly: true);

    protected void StopDripping()
    {
        audioS.Stop();
        animator?.Play("anim0");
    }
}

/// <summary>A scented oil. Held over the stove it colours the steam, and over a tub the water, a little later.</summary>
public sealed class IOEssentialOil : DrippingBottle
{
    const float BeforeDripping = 1, BeforeColouring = 2.5f;

    /// <summary>Its colour.</summary>
    public Tint waterColor = Tint.White;

    /// <summary>Heard when it is taken away again.</summary>
    [SoundKey] public string? colorChangeChime;

    TimedTask? dripping;

    public override void Init()
    {
        base.Init();
        id = ID.ESSENTIALOIL;
        onReleaseFilter.AddInteractors(ID.SPATUB, ID.FISHTANK);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        Log.Info($"{Name} is hovered on {interactor.Name}");
        if (!IsWorkedOn(interactor)) return base.OnHoverEnter(interactor);
        animator?.Play("anim1");
        if (dripping is not { IsRunning: true }) dripping = this.After(Wait.Seconds(BeforeDripping), Drip);
        (interactor as IOCharcoalMachine)?.Emission(waterColor);
        return true;
    }

    /// <summary>What has dripped into a tub goes on colouring it when the bottle is gone.</summary>
    public override bool OnHover(IEntity interactor)
    {
        if (interactor is IESpaTub tub) tub.After(Wait.Seconds(BeforeColouring), () => tub.ChangeColor(waterColor));
        return base.OnHover(interactor);
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        if (!IsWorkedOn(interactor)) return;
        dripping?.Stop();
        StopDripping();
        iSystem.Audio.PlayOneShot(colorChangeChime);
    }

    static bool IsWorkedOn(IEntity entity) => entity is IOCharcoalMachine or IESpaTub;
}

/// <summary>A bottle that leans and drips for as long as it is held.</summary>
public sealed class IOSpaBottle : DrippingBottle
{
    /// <summary>How far it leans, in degrees against the clock.</summary>
    public float targetRotation;

    /// <summary>The drops, which may have the clips in place of the bottle.</summary>
    [Own] public Node? drop;

    public override void Init()
    {
        animator ??= drop?.Get<Animator>();
        base.Init();
        id = ID.SPA_BOTTLE;
        onReleaseFilter.AddInteractors(ID.SPATUB);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) is not { } taken) return null;
        LocalRotationLerped = targetRotation;
        animator?.Play("anim1");
        Drip();
        return taken;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId)
        {
            LocalRotationLerped = 0;
            StopDripping();
        }
        return base.OnPointerUp(point, pointerId);
    }
}
