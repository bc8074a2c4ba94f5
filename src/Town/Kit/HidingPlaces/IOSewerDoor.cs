namespace Wuvi.Kit.HidingPlaces;

/// <summary>A hidden door that puzzles open and shut. Like them it begins anew at every visit.</summary>
public class IOSewerDoor : IOAnimatedDoor, IPuzzleLock, IStartsAnew
{
    /// <summary>It opens at a tap like any door. A hidden one clears this, and then waits for its puzzle.</summary>
    public bool disableCanTap = true;

    /// <summary>Cleared too, it never answers a tap, whether it is open or not.</summary>
    public bool CanCloseTap = true;

    /// <summary>Things that are away for as long as the puzzle is solved.</summary>
    public Links<IObject> otherSlots = new();

    /// <summary>The puzzle allows it to be opened.</summary>
    public bool cantap { get; private set; }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!disableCanTap && !CanCloseTap) return false;
        if (disableCanTap || cantap) return base.OnTap(point, pointerId);
        Node.SayNo("lid-close");
        return true;
    }

    /// <summary>For puzzles: solved, or no longer solved. A door that stands open already takes a step all the same, and shuts.</summary>
    public void SetTap(bool isSolved)
    {
        cantap = isSolved;
        if (isSolved || currentState == 1)
        {
            currentState++;
            UpdateState();
            TapSound();
        }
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

    /// <summary>It is shut again when the child comes back.</summary>
    public override void FromJSON(JsonNode? node) { }
}
