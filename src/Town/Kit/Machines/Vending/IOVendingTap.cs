namespace Wuvi.Kit.Machines.Vending;

/// <summary>Steps something else through some of its states, and begins again after the last.</summary>
public sealed class IOVendingTap : IOTapTarget
{
    const string defaultTapSound = "vending machine bottle option change";

    /// <summary>The first of the states that it steps through.</summary>
    public int startCount;

    /// <summary>How many states it steps through.</summary>
    public int size = 1;

    /// <summary>The object whose states it steps through.</summary>
    [Own] public IOSimpleTap? simpleTap;

    /// <summary>Heard at every tap.</summary>
    [SoundKey] public string? tapSound = defaultTapSound;

    int index, currentIndex;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        // At the next visit it goes on from what is shown.
        if (simpleTap != null) index = Math.Max(0, simpleTap.CurrentState + 1 - startCount);
        currentIndex = startCount + index;
        ResetIndex(currentIndex);
        iSystem.Audio.PlayOneShot(tapSound);
        Log.Info($"Current Index is: {currentIndex}");
        simpleTap?.CurrentState = currentIndex;
        simpleTap?.UpdateState();
        index++;
        return false;
    }

    public void ResetIndex(int index)
    {
        if (index >= startCount + size) (currentIndex, this.index) = (startCount, 0);
    }
}
