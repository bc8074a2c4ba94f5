using Wuvi.Characters.Parts;
using Wuvi.Kit.Panels;
using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.FireStation;

/// <summary>The hole through which the engine's tank is filled. It takes the water pipe, and gives it back when the tank is full.</summary>
public sealed class IOWaterFillingFGF : IOTapTarget
{
    const float RisePerSecond = 0.5f;
    /// <summary>The water, which rises from the second mark to the first.</summary>
    [Own] public Node waterTransform = null!, starts = null!, end = null!;

    /// <summary>Water that runs, shown while the tank is being filled.</summary>
    [Own] public Node waterFill = null!;

    /// <summary>Where the pipe sits while the tank is being filled.</summary>
    [Own] public Node pipeAttachPoint = null!;

    /// <summary>Heard while the tank is being filled.</summary>
    [SoundKey] public string? wateringSound;

    [Own] AudioSource voice = null!;
    Link<IOWaterPipeFGF> pipe;
    float level;

    /// <summary>From 0, empty, to 1.</summary>
    [Saved("level")]
    public float Level
    {
        get => level;
        private set
        {
            level = Math.Clamp(value, 0, 1);
            var place = Vector2.Lerp(end.LocalPosition.AsVector2(), starts.LocalPosition.AsVector2(), level);
            waterTransform.LocalPosition = new(place, waterTransform.LocalPosition.Z);
        }
    }

    public bool isFilled => level == 1;

    /// <summary>The pipe that was here last, if any.</summary>
    public IOWaterPipeFGF? LastPipe => pipe;

    /// <summary>The pipe that was here last is not yet back where it hangs.</summary>
    public bool IsPipeAway => LastPipe is { IsAtPost: false };

    public override void Init()
    {
        (id, isStatic) = (ID.FILLING_HOLE, true);
        voice = Node.GetOrAddComponent<AudioSource>();
        waterFill.Show(false);
        EmptyWaterTank();
    }

    public override bool Suits(IObject thing) => thing is IOWaterPipeFGF;

    /// <summary>A full tank sends the pipe away, and so does one that is being filled, or is on its way with the engine.</summary>
    public override bool Accepts(IObject thing) =>
        !isFilled && (!IsPipeAway || thing == LastPipe) && Node.GetAbove<IOFireEngineManager>() is not { IsDriving: true };

    public override bool SeemsToTake(IObject thing) => Suits(thing);

    protected override void Receive(IObject thing)
    {
        var dropped = (IOWaterPipeFGF)thing;
        pipe = dropped;
        dropped.SetParent(this);
        dropped.MoveTask?.Stop();
        dropped.Node.Position = pipeAttachPoint.Position;
        dropped.RotatePipe(true);
        dropped.TouchCollider.Enabled = false;
        Run(WaterFilling());
    }

    public void EmptyWaterTank() => Level = 0;

    Steps WaterFilling()
    {
        try
        {
            waterFill.Show(true);
            iSystem.Audio.PlayOn(voice, wateringSound, endlessly: true);
            float way = Vector2.Distance(starts.Position.AsVector2(), end.Position.AsVector2());
            while (!isFilled)
            {
                yield return Wait.Frame;
                Level += RisePerSecond * Stage.TickSeconds / way;
            }
        }
        finally
        {
            voice.Stop();
            waterFill.Show(false);
            if (pipe.Value is { } full)
            {
                full.TouchCollider.Enabled = true;
                full.RotatePipe(false);
                full.Get<LoosePart>()?.GoHome();
            }
        }
    }
}

/// <summary>The water pipe. It hangs on its hose, and goes home by itself: it needs a <see cref="LoosePart"/>.</summary>
public sealed class IOWaterPipeFGF : IOSimple, INeedsBothHands
{
    /// <summary>The degrees by which it tilts: to one side as it hangs, to the other as it fills.</summary>
    public float toRotate;

    /// <summary>How far its hose reaches.</summary>
    [Span] public float radius = 8;

    /// <summary>The hose on which it hangs.</summary>
    [Own] public Rope? cord;

    Vector2 initPos;
    float tilt;

    /// <summary>It is over the hole.</summary>
    public bool isFilling { get; private set; }

    public bool IsAtPost => Get<LoosePart>() is not { } part || (part.IsHome && LocalPosition == part.Home);

    public override void Init()
    {
        base.Init();
        id = ID.PIPE;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.FILLING_HOLE, ID.CHARACTER_HAND);
        initPos = Position.AsVector2();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        cord.KeepBehind(this);
    }

    public override bool OnHoverEnter(IEntity interactor) => isFilling = interactor is IOWaterFillingFGF;

    public override bool OnHover(IEntity interactor) => interactor is IOWaterFillingFGF;

    public override void OnHoverExit(IEntity interactor) => isFilling = false;

    public override Vector3 OnPositionUpdate(Vector3 position) =>
        base.OnPositionUpdate(IsSelected ? position.Within(radius, initPos) : position);

    public void RotatePipe(bool fills) => this.TiltTo(ref tilt, fills ? toRotate : 0);
}
