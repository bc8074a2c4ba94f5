using Wuvi.Kit.Panels;
using Wuvi.Shell.Travel;

namespace Wuvi.Kit.HidingPlaces;

/// <summary>
/// A hidden door that puzzles open and shut. Like them it begins anew at every visit. But it locks away nobody and nothing that the child
/// has put behind it: that holds it open.
/// </summary>
public class IOSewerDoor : IOAnimatedDoor, IPuzzleLock, IStartsAnew
{
    const float GuestsWait = 0.5f;

    /// <summary>It opens at a tap like any door. A hidden one clears this, and then waits for its puzzle.</summary>
    public bool disableCanTap = true;

    /// <summary>Cleared too, it never answers a tap, whether it is open or not.</summary>
    public bool CanCloseTap = true;

    /// <summary>Things that are away for as long as the puzzle is solved.</summary>
    public Links<IObject> otherSlots = new();

    /// <summary>It is there once a puzzle has opened the door. By its handle the child opens it at every later visit, too.</summary>
    [Own] public IEDoneMark? handle;

    /// <summary>The puzzle allows it to be opened.</summary>
    public bool cantap { get; private set; }

    /// <summary>Whether somebody or something is behind it that has no home there.</summary>
    bool HasGuests
    {
        get
        {
            string home = Node.GetAbove<IOWrapper>()?.placementId + "/";
            var residents = iSystem.Layout?.Arrivals.Where(arrival => arrival.In?.Text.StartsWith(home) == true)
                .Select(arrival => arrival.Original.PrefabGuid).ToList() ?? [];
            return Slots.SelectMany(slot => slot.GetAllBelow<IObject>(includeInactive: true))
                .Any(thing => thing.PrefabGuid != "" && !residents.Contains(thing.PrefabGuid));
        }
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!disableCanTap && !CanCloseTap) return false;
        if (disableCanTap || cantap || handle is { Node.Visible: true }) return base.OnTap(point, pointerId);
        Node.Rattle();
        return true;
    }

    /// <summary>For puzzles: solved, or no longer solved. A door that stands open already takes a step all the same, and shuts.</summary>
    public void SetTap(bool isSolved)
    {
        bool isHeldOpen = !disableCanTap && currentState == 1 && (isSolved ? !cantap : HasGuests);
        cantap = isSolved;
        if (isSolved) handle?.MarkDone();
        if (!isHeldOpen && (isSolved || currentState == 1)) StepOn();
        ToggleOtherSlots(isSolved);
    }

    void IPuzzleLock.Solve()
    {
        if (!cantap) SetTap(true);
    }

    public void ToggleOtherSlots(bool isSolved)
    {
        foreach (var thing in otherSlots) thing.Node.SetActive(!isSolved);
    }

    /// <summary>A moment after the curtain those behind it push it open.</summary>
    public override void Init()
    {
        base.Init();
        Run(LetGuestsOut());
    }

    /// <summary>It is shut again when the child comes back.</summary>
    public override void FromJSON(JsonNode? node) { }

    Steps LetGuestsOut()
    {
        yield return Wait.Until(() => !SceneBuilder.Instance.IsTravelling);
        yield return Wait.Seconds(GuestsWait);
        if (disableCanTap || cantap || currentState != 0 || !HasGuests) yield break;
        handle?.MarkDone();
        currentState = 1;
        UpdateState();
        TapSound();
    }
}
