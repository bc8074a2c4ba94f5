using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Puzzles.Planets;

/// <summary>A machine that builds robots: one board for each, and when that goes away the robot steps out of the door.</summary>
public sealed class RobotMinigame : SolarSystem_minigame
{
    const float SecondsToPoof = 0.4f;

    /// <summary>The boards, in their order.</summary>
    public Links<Planet_Placement> robot = new();

    /// <summary>Its door. The first of its slots, with an <see cref="OutputSlot"/>, is where the robots come out.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>What each board makes.</summary>
    public List<Template> robots_to_be_instantiated = [];

    /// <summary>In its window: for each robot a picture, which is seen until that robot has been taken away.</summary>
    [Own] public List<Node> pictures = [];

    /// <summary>Hides the robot's arrival.</summary>
    [Own] public Particles? poof;

    /// <summary>The robots come out at half their size, and grow when they are taken.</summary>
    public bool reducesize;

    int random;

    OutputSlot Exit => door.Slots[0].Get<OutputSlot>()!;

    public override void Init()
    {
        base.Init();
        ShowNext();
    }

    /// <summary>Not while a robot waits in the door, nor when all are built: that is for the next visit.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (random >= robot.Count || !Exit.IsFree)
        {
            ShowRefusal();
            // Whoever waits behind the shut door is the reason.
            if (!Exit.IsFree && door.CurrentState == 0) StepDoor();
            return true;
        }
        minigame = robot[random];
        return base.OnTap(point, pointerId);
    }

    /// <summary>Closed early, the board leaves the rest to the machine.</summary>
    public override void LerpUp()
    {
        if (random >= robots_to_be_instantiated.Count || !Exit.IsFree) return;
        Exit.Give(robots_to_be_instantiated[random++]);
        Run(LetOut());
    }

    public override void OnChildAttached(IEntity child)
    {
        if (reducesize && child is IObject made) made.LocalScale = new(0.5f);
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child is not IObject made || iSystem.IsRestoring) return;
        if (reducesize) made.LocalScaleLerped = Vector2.One;
        if (door.CurrentState == 1) StepDoor();
        ShowNext();
    }

    /// <summary>When all are built the window is empty.</summary>
    void ShowNext() => pictures.ShowOnly(random);

    Steps LetOut()
    {
        yield return Wait.Seconds(SecondsToPoof);
        poof?.Burst(14);
        if (door.CurrentState == 0) StepDoor();
    }

    void StepDoor()
    {
        door.StepOn();
    }
}
