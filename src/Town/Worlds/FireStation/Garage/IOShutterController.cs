using Wuvi.Kit.Ways;

namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>
/// The garage's shutter. A tap opens it, the engine drives out or comes home, and it shuts again. Every visit begins with the engine coming
/// home, with all that was left on it.
/// </summary>
public sealed class IOShutterController : IOSimpleTap, IRunsUntilStopped
{
    const float SecondsToOpen = 2.5f, Eagerness = 1, SecondsToGetGoing = 1, Slowest = 0.4f;

    /// <summary>The engine. Its place in the scene is where it comes home to.</summary>
    [SetByScene] public Link<IOFireEngineManager> engine;

    /// <summary>The way from the garage to where the engine is out of sight.</summary>
    [Span] public Vector2 wayOut = new(-22, 0);

    /// <summary>Whether it is at home when the child comes in, and drives out then.</summary>
    public bool isFEngineInside;

    /// <summary>Shown while the engine is out, so that the child calls it home.</summary>
    [Own] public Node? callSign;

    /// <summary>Heard as the shutter moves.</summary>
    [SoundKey] public string? shutterOpenSound, shutterCloseSound;

    /// <summary>Heard as the engine leaves, and for as long as it is on its way home.</summary>
    [SoundKey] public string? fireTruckGoingOut, fireTruckComingIn;

    [Own] AudioSource motor = null!;
    Vector2 home;
    TimedTask? trip;

    /// <summary>The engine is on its way, or the gate is moving for it. Then no tap counts.</summary>
    public bool isIntransit => trip is { IsRunning: true };

    public override bool IsAtRest => base.IsAtRest && !isIntransit;

    /// <summary>All of the engine, with whoever sits in it.</summary>
    IOWrapper? Whole => engine.Value?.Node.GetAbove<IOWrapper>();

    public override void Init()
    {
        base.Init();
        motor = Node.GetOrAddComponent<AudioSource>();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        callSign?.Show(!isFEngineInside);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (engine.Value is not { } truck || isIntransit) return false;
        if (truck.CanDrive) trip = Run(MoveFireEngineInside());
        else truck.ShowWhatIsMissing();
        return true;
    }

    /// <summary>A trip lasts until the child calls the engine home.</summary>
    void IRunsUntilStopped.Stop()
    {
        if (Whole is not { } truck || (isFEngineInside && !isIntransit)) return;
        trip?.Stop();
        (truck.Node.Position, isFEngineInside) = (new(home, truck.Node.Position.Z), true);
        engine.Value!.MoveWheels(0);
        ChangeTo(0);
    }

    public override void OnRoomReady()
    {
        if (Whole is not { } truck) return;
        home = truck.Node.Position.AsVector2();
        truck.Node.GetOrAddComponent<Garaged>().Place = truck.Node.Position;
        if (!engine.Value!.CanDrive) isFEngineInside = true;
        else
        {
            if (!isFEngineInside) PlaceAt(home + wayOut);
            trip = Run(MoveFireEngineInside());
        }
    }

    /// <summary>Or outside, if it is at home.</summary>
    Steps MoveFireEngineInside()
    {
        Turn(1, shutterOpenSound);
        TouchCollider.Enabled = false;
        try
        {
            yield return Wait.Seconds(SecondsToOpen);
            // At the beginning of a visit the gate opens behind the curtain, and the child sees the engine come.
            yield return Wait.Until(() => !Stage.IsCovered);
            // Meanwhile a wheel may have come off.
            if (isFEngineInside && engine.Value is { CanDrive: false } truck) truck.ShowWhatIsMissing();
            else yield return Wait.For(Drive(comesHome: !isFEngineInside));
        }
        finally
        {
            TouchCollider.Enabled = true;
        }
        Turn(0, shutterCloseSound);
    }

    Steps Drive(bool comesHome)
    {
        if (!comesHome) iSystem.Audio.PlayOneShot(fireTruckGoingOut);
        else iSystem.Audio.PlayOn(motor, fireTruckComingIn, endlessly: true);
        engine.Value?.MoveWheels(comesHome ? -1 : 1);
        try
        {
            yield return Wait.For(DriveTo(comesHome ? home : home + wayOut));
            isFEngineInside = comesHome;
            if (!comesHome) engine.Value?.ResetFireEngine();
        }
        finally
        {
            motor.Stop();
            engine.Value?.MoveWheels(0);
        }
    }

    /// <summary>It gets going gently, and slows down the nearer it comes, but never creeps.</summary>
    Steps DriveTo(Vector2 goal)
    {
        for (float seconds = 0; Whole is { } truck && truck.Node.Position.AsVector2() != goal; seconds += Stage.TickSeconds)
        {
            var place = truck.Node.Position.AsVector2();
            float speed = Math.Max(Vector2.Distance(place, goal) * Eagerness, Slowest) * Math.Min(1, seconds / SecondsToGetGoing);
            PlaceAt(place.Towards(goal, speed * Stage.TickSeconds));
            yield return Wait.Frame;
        }
    }

    void PlaceAt(Vector2 place)
    {
        if (Whole is { } truck) truck.Node.Position = new(place, truck.Node.Position.Z);
    }

    void Turn(int state, string? sound)
    {
        ChangeTo(state);
        iSystem.Audio.PlayOneShot(sound);
    }
}
