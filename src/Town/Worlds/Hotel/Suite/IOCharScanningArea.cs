using Wuvi.Characters;

namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>
/// The part of the robot over which somebody is let go: she stands on the floor, and it rolls before her and looks through her.
/// </summary>
public sealed class IOCharScanningArea : IOTapTarget
{
    const float SecondsOfScanning = 6, WayInFront = 0.12f, WayBeside = 1.5f;

    /// <summary>Moves while it looks through somebody; left out, the animator of the robot's rig.</summary>
    [Own] public Animator? animator;

    /// <summary>The clip that plays while it looks through somebody.</summary>
    public string animationName = "";

    /// <summary>After a while it rolls back to its place; otherwise it goes on until one of the two is taken away.</summary>
    public bool playIdleAnimation = true;

    /// <summary>Heard while it looks through somebody.</summary>
    [SoundKey] public string? scanningSound;

    Vector3 characterTransVal, home;
    TimedTask? hoverCorroutine;

    public override Aim Aim => Aim.At;

    [field: Own]
    IORobotCleaner Robot => field ??= Node.GetAbove<IORobotCleaner>()!;

    public override void Init()
    {
        base.Init();
        id = ID.COUNTER_SURFACE;
        animator ??= Robot.animator;
    }

    /// <summary>It never means to keep anybody.</summary>
    public override bool SeemsToTake(IObject thing) => false;

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool Accepts(IObject thing) => thing.HeldAt != null && hoverCorroutine is not { IsRunning: true };

    /// <summary>She finds her place as if it were not there.</summary>
    protected override void Receive(IObject thing)
    {
        hoverCorroutine = Robot.Run(Hovering(new(thing)));
        thing.OnReleased();
    }

    /// <summary>It waits until she has come down, for only then it knows where she stands.</summary>
    public Steps Hovering(Link<IObject> character)
    {
        do yield return Wait.Frame;
        while (character.Value is { IsMoving: true });
        if (character.Value is not { Parent: null, IsSelected: false } someone || Robot.IsSelected) yield break;
        (characterTransVal, home) = (someone.Position, Robot.Position);
        // A little to one side, or nobody would see whom it looks at.
        float x = characterTransVal.X - WayBeside;
        if (x - Robot.Width / 2 < OwnFloor.leftLimit) x = characterTransVal.X + WayBeside;
        Roll(x, Math.Max(someone.Bottom - WayInFront, OwnFloor.bottomLimit));
        Log.Info("Scanning animation played");
        try
        {
            iSystem.Audio.PlayInLoop(scanningSound);
            animator?.Play(animationName);
            for (float seconds = 0; !playIdleAnimation || seconds < SecondsOfScanning; seconds += Stage.TickSeconds)
            {
                if (Robot.IsSelected || character.Value is not { IsSelected: false }) break;
                yield return Wait.Frame;
            }
        }
        finally
        {
            HoverStop();
        }
    }

    /// <summary>Back to its place, where it hides nobody, and behind nobody.</summary>
    public void HoverStop()
    {
        iSystem.Audio.StopInLoopSound();
        Log.Info("Scanning animation stopped");
        animator?.Play("anim0");
        if (!Robot.IsSelected && Robot.IsLive) Roll(home.X, Robot.Bottom + home.Y - Robot.Position.Y);
    }

    /// <summary>On a table it stays where it is.</summary>
    void Roll(float x, float foot)
    {
        if (Robot.Parent != null) return;
        var place = Robot.PositionAfterSettingBottom(foot);
        Robot.MoveTo(new(x, place.Y, OwnFloor.GetZOrder(foot)), new(Easing.EaseInOutCubic, 0.03f));
    }
}
