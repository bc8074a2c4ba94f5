using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.FireStation.Garage;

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
