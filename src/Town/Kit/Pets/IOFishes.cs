namespace Wuvi.Kit.Pets;

/// <summary>A fish. In an <see cref="IOFishTank"/> it swims, and turns at the walls.</summary>
public class IOFishes : IOSimple
{
    const float FromWall = 0.5f, TurnPerTick = 0.1f, Narrowest = 0.35f;

    /// <summary>What part of its way it swims in two seconds.</summary>
    public float speedLimit = 0.4f;

    /// <summary>Its picture faces left, and so does it at first.</summary>
    public bool isLeftFaced;

    float clock, from, to;
    bool headsLeft;

    public override void Init()
    {
        base.Init();
        id = ID.FISHES;
        onReleaseFilter.AddInteractors(ID.FISHTANK);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (Parent is IOFishTank tank) Swim(tank);
    }

    /// <summary>
    /// One tick of turning round, through a narrow picture and never through none: 1 is as it was drawn, -1 the other way.
    /// </summary>
    public static void TurnTowards(Node fish, int direction)
    {
        float now = fish.LocalScale.X, next = now + Math.Clamp(direction - now, -TurnPerTick, TurnPerTick);
        fish.LocalScale = new(Math.Abs(next) < Narrowest ? direction * Narrowest : next, 1);
    }

    internal void StartFloating(IOFishTank tank)
    {
        headsLeft = isLeftFaced;
        SetOut(tank);
    }

    void SetOut(IOFishTank tank)
    {
        var water = tank.areaLimit.Bounds;
        float goal = headsLeft ? water.Left + FromWall : water.Right - FromWall;
        (clock, from, to) = (0, LocalPosition.X, tank.Node.ToLocal(new(goal, 0, 0)).X);
    }

    /// <summary>It waits at the wall until its time is up, and never turns before it has arrived.</summary>
    void Swim(IOFishTank tank)
    {
        clock += Stage.TickSeconds / 2;
        LocalPosition = new(float.Lerp(from, to, Math.Clamp(clock * speedLimit, 0, 1)), LocalPosition.Y, tank.localZ);
        TurnTowards(Node, headsLeft == isLeftFaced ? 1 : -1);
        if (clock <= Math.Max(tank.time, 1 / speedLimit)) return;
        headsLeft = !headsLeft;
        SetOut(tank);
    }
}
