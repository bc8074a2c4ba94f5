namespace Wuvi.Worlds.Hotel.AtticRoom;

/// <summary>
/// A palm that sways at a tap, and is still again two seconds after the last one. Who goes on tapping finds out who lives in it.
/// </summary>
public sealed class IOCoconutTreeTap : IOSimpleTap, IStartsAnew
{
    const float SecondsUntilStill = 2;

    TimedTask? settling;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.TREE, true);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        // It never answers a tap by standing still.
        if (currentState == totalStates - 1) currentState = 0;
        base.OnTap(point, pointerId);
        RunAnew(ref settling, Settle());
        return true;
    }

    /// <summary>Nobody finds it in the middle of a sway.</summary>
    public override void FromJSON(JsonNode? node) { }

    Steps Settle()
    {
        yield return Wait.Seconds(SecondsUntilStill);
        ChangeTo(0);
    }
}
