using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>A cupboard whose shelves, its node "Shelves", are there only while it is open.</summary>
public sealed class IOCupboard_Princess : IOCupboardDoor
{
    const float ShelvesGoAfter = 0.3f;

    [Own] Node? shelvesGO;
    TimedTask? following;

    public override void Init()
    {
        shelvesGO = Node.Find("Shelves");
        if (shelvesGO != null) ShutIn(shelvesGO);
        base.Init();
        simulateTapOnStart = false;
    }

    /// <summary>What stands in it has the tap first.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (children.Any(child => child.IsOverlapPoint(point)) || (isDoorOpen && shelvesGO?.HasThingAt(point) == true)) return false;
        currentState++;
        UpdateState();
        ShowDoor();
        return true;
    }

    protected override void ShowState()
    {
        base.ShowState();
        RunAnew(ref following, SetActiveShelves(isDoorOpen ? ShelvesGoAfter : delay));
    }

    public Steps SetActiveShelves(float seconds)
    {
        yield return Wait.Seconds(seconds);
        ShowShelves();
    }

    /// <summary>As it was left, at once.</summary>
    protected override void ArriveAsLeft()
    {
        base.ArriveAsLeft();
        following?.Stop();
        ShowShelves();
    }

    void ShowShelves()
    {
        if (shelvesGO == null) return;
        shelvesGO.SetActive(isDoorOpen);
        SetCompartment(shelvesGO, isDoorOpen);
    }
}
