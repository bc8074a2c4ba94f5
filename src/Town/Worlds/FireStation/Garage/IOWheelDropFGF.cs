namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>A wheel's rim: it turns as the engine drives, and gives its wheel to the spanner.</summary>
public sealed class IOWheelDropFGF : IOSimple
{
    const float SecondsOfWork = 2;

    /// <summary>The wheel that it belongs to.</summary>
    [Own] public IOWheelChange WheelChage = null!;

    /// <summary>What is seen to turn.</summary>
    [Own] public Node childObject = null!;

    /// <summary>How fast the wheel turns while the engine drives, in degrees a second.</summary>
    public float turnspeed = 200;

    int isMoving;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.WHEEL_RIM, true);
        onReleaseFilter.AddInteractors(ID.TYRE, ID.STACKOBJECT);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override void IUpdate()
    {
        if (isMoving != 0) childObject.LocalTurn += isMoving * turnspeed * Stage.TickSeconds;
        base.IUpdate();
    }

    /// <summary>1 forwards, which is to the left; -1 backwards; 0 stands still.</summary>
    public void RotateRims(int direction) => isMoving = direction;

    /// <summary>For the spanner. A bare rim has nothing to give, and ends this at once.</summary>
    public Steps RemoveWheel()
    {
        if (!WheelChage.IsThere) yield break;
        yield return Wait.Seconds(SecondsOfWork);
        WheelChage.RemoveTyreOnSpanner();
    }
}
