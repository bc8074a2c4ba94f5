using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.FireStation.Quarters.Hose;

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
