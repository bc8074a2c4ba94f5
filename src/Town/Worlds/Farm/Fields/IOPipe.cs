using Wuvi.Kit.Panels;
using Wuvi.Kit.Paths;
using Wuvi.Kit.Plants;

namespace Wuvi.Worlds.Farm.Fields;

/// <summary>
/// A part of a hose: its plug, its nozzle, or a piece between them. Each is dragged by itself, so far as the hose lets it, and goes home
/// when it is let go. It needs a <see cref="LoosePart"/>. Water comes out of the nozzle while the plug is in its connector.
/// </summary>
public sealed class IOPipe : IObject, IRunsUntilStopped
{
    const float LeastMove = 0.1f, TurnPerTick = 0.2f;

    /// <summary>The water that sprays out of the nozzle.</summary>
    [Own] public Particles? particleEffect;

    /// <summary>It is the plug.</summary>
    public bool isConnector;

    /// <summary>The next part, on the way to the nozzle.</summary>
    [Own] public IOPipe? nextPipe;

    /// <summary>How far it can be pulled.</summary>
    [Span] public float pipeLength = 5;

    /// <summary>The hose behind it, which comes to the front with it.</summary>
    [Own] public Rope? cord;

    /// <summary>Heard while water comes out of it.</summary>
    [SoundKey] public string? waterSound;

    readonly Sprinkler wateringCan = new();
    [Own] AudioSource? voice;
    float tiltRotation;

    /// <summary>Water comes out of it.</summary>
    public bool IsOn { get; private set; }

    public bool IsConnector => isConnector;

    IOPipe SprayingPart => isConnector && nextPipe != null ? nextPipe.SprayingPart : this;

    public override void Init()
    {
        id = ID.PIPE;
        onReleaseFilter.AddInteractors(ID.PIPECONNECTOR, ID.GROWABLEFIELD);
        StartPosition = Position;
        particleEffect?.playing = false;
    }

    public void PlayParticleEffect() => SprayingPart.Spray(true);

    public void StopParticleEffect() => SprayingPart.Spray(false);

    public void Stop() => StopParticleEffect();

    public override void OnSelected()
    {
        base.OnSelected();
        tiltRotation = LocalRotation;
        if (isConnector) StopParticleEffect();
    }

    /// <summary>It turns to where it is pulled, and the water with it.</summary>
    public override void OnMoved(Vector2 moveVector)
    {
        base.OnMoved(moveVector);
        if (moveVector.LengthSquared() > LeastMove * LeastMove)
            tiltRotation = 180 * float.Atan2Pi(moveVector.Y, moveVector.X) - 90;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsSelected) LocalRotation += float.Ieee754Remainder(tiltRotation - LocalRotation, 360) * TurnPerTick;
        cord?.LocalZ = Position.Z - cord.Node.Position.Z + Units.LayerDepth / 2;
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(this.OnItsCord(position, pipeLength));

    public override bool OnHoverEnter(IEntity interactor) =>
        !isConnector && IsOn ? wateringCan.ComeOver(interactor) : base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor)
    {
        if (!isConnector && IsOn) wateringCan.Watering();
        return base.OnHover(interactor);
    }

    public override void OnHoverExit(IEntity interactor)
    {
        wateringCan.Leave(interactor);
        base.OnHoverExit(interactor);
    }

    /// <summary>Water falls, so what the finger points at is watered too.</summary>
    protected override bool HoversByFinger(IEntity entity) => entity is IGrowingField;

    void Spray(bool on)
    {
        if (IsOn == on) return;
        IsOn = on;
        particleEffect?.playing = on;
        if (!on) voice?.Stop();
        else iSystem.Audio.PlayOn(voice ??= Node.GetOrAddComponent<AudioSource>(), waterSound, endlessly: true);
    }
}
