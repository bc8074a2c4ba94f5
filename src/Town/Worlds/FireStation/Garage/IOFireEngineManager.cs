using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>
/// The fire engine: what is dirty, loose or open on it. The gate drives it, and each time it has been out it comes back as it first came.
/// </summary>
public sealed class IOFireEngineManager : IOTapTarget
{
    /// <summary>The patches of dirt.</summary>
    [Own] public List<IOFoamFGF> dustSprite = [];

    /// <summary>The patches of foam.</summary>
    [Own] public List<IOFoamFGF> foamSprite = [];

    /// <summary>What turns as it drives.</summary>
    [Own] public List<IOWheelDropFGF> WheelRims = [];

    /// <summary>The wheels on its rims.</summary>
    [Own] public List<IOWheelChange> Wheels = [];

    /// <summary>The engine's water tank.</summary>
    [Own] public IOWaterFillingFGF waterTank = null!;

    /// <summary>Outlines into which its toys fit.</summary>
    [Own] public List<AnimatedToy> PuzzleSlots = [];

    /// <summary>Its light, which is off in state 0.</summary>
    [Own] public IOSimpleTap FireEngineLight = null!;

    /// <summary>The holder that is emptied whenever it leaves.</summary>
    [Own] public IOBasket FirstContainer = null!;

    /// <summary>All doors on it.</summary>
    public List<IOAnimatedDoor> AllDoorsFGF => Node.Parent!.GetAllBelow<IOAnimatedDoor>(includeInactive: true);

    /// <summary>It is on its way.</summary>
    public bool IsDriving { get; private set; }

    /// <summary>It has all its wheels, and no pipe hangs in its tank.</summary>
    public bool CanDrive => Wheels.TrueForAll(wheel => wheel.IsThere) && !waterTank.IsPipeAway;

    public override void Init()
    {
        (id, isStatic) = (ID.FIREENGINE, true);
    }

    /// <summary>Shakes what keeps it from driving: each bare rim, or else the pipe.</summary>
    public void ShowWhatIsMissing()
    {
        if (waterTank.IsPipeAway) waterTank.LastPipe!.Node.SayNo();
        foreach (var rim in WheelRims)
            if (!rim.WheelChage.IsThere) rim.childObject.SayNo();
    }

    public void ShowDirt(bool shown) => Renew(dustSprite, shown);

    public void ShowFoam(bool shown) => Renew(foamSprite, shown);

    /// <summary>1 forwards, -1 backwards, 0 not at all.</summary>
    public void MoveWheels(int direction)
    {
        IsDriving = direction != 0;
        WheelRims.ForEach(rim => rim.RotateRims(direction));
    }

    public void CloseAllDoors() => AllDoorsFGF.ForEach(door => door.ChangeTo(0));

    public void EmptyWaterTank() => waterTank.EmptyWaterTank();

    public void SetDefaultTyre() => Wheels.ForEach(wheel => wheel.ResetTyre());

    public void ResetPuzzle()
    {
        foreach (var slot in PuzzleSlots)
            if (slot.Release() is { } toy) SendBack(toy);
    }

    public void ClearFirstContainer()
    {
        foreach (var thing in FirstContainer.Child) Log.Guard(thing, SendBack);
    }

    public void DisableFireEngineLight()
    {
        if (FireEngineLight.CurrentState != 0) FireEngineLight.OnTap(default, EMPTY);
    }

    public void ResetFireEngine()
    {
        ShowDirt(true);
        ShowFoam(true);
        EmptyWaterTank();
        CloseAllDoors();
        SetDefaultTyre();
        ResetPuzzle();
        ClearFirstContainer();
        DisableFireEngineLight();
    }

    static void Renew(List<IOFoamFGF> patches, bool shown)
    {
        foreach (var patch in patches)
        {
            patch.Node.SetActive(shown);
            patch.Init();
        }
    }

    /// <summary>To where it was when the child came in.</summary>
    static void SendBack(IObject thing)
    {
        thing.SetParent(null);
        thing.Position = thing.StartPosition;
        thing.OnReleased();
    }
}
