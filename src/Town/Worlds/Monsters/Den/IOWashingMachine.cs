using Wuvi.Kit.Bath;

namespace Wuvi.Worlds.Monsters.Den;

/// <summary>
/// A washing machine. Shut on something, it washes that, opens again by itself, and what comes out is clean. A wash that was left running
/// begins again.
/// </summary>
public sealed class IOWashingMachine : IOAnimatedDoor
{
    const float UntilTouchable = 0.5f;

    /// <summary>Where the clothes go.</summary>
    [Own] public IEClothsHolder holder = null!;

    /// <summary>Seen while it washes, in its clip "washinMachineAnim".</summary>
    [Own] public Animator animMachine = null!;

    /// <summary>The machine at rest, which is seen while nothing is washed.</summary>
    [Own] public Node machinStatic = null!;

    TimedTask? washing;

    bool IsWashing => washing is { IsRunning: true };

    public override void Init()
    {
        base.Init();
        id = ID.WASHING_MACHINE;
        SetAllActive(true);
    }

    /// <summary>People are washed elsewhere.</summary>
    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) || thing.IsBeingPutInto(this);

    public override void IUpdate()
    {
        base.IUpdate();
        if (currentState == 0 && holder.Held != null && !IsWashing) washing = Run(Wash());
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsWashing) return base.OnTap(point, pointerId);
        ShowRefusal();
        return true;
    }

    /// <summary>All that is dropped on it comes down before it, also while it is open.</summary>
    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animMachine), animMachine, "washinMachineAnim");
    }

    Steps Wash()
    {
        try
        {
            // The door has to be shut first. Until then another finger may take the washing out.
            yield return Wait.Seconds(closeDuration);
            if (holder.Held == null) yield break;
            SetAllActive(false);
            animMachine.Restart("washinMachineAnim");
            yield return Wait.Seconds(animMachine.Length);
            (holder.Held as ILaundry)?.GetClean();
        }
        finally
        {
            SetAllActive(true);
        }
        base.OnTap(MainCollider.Bounds.Centre, -1);
        yield return Wait.Seconds(UntilTouchable);
    }

    void SetAllActive(bool still)
    {
        machinStatic.Show(still);
        animMachine.Node.Show(!still);
        holder.Held?.Node.Visible = still;
    }
}
