namespace Wuvi.Worlds.StoneAge;

/// <summary>Bats that fly up at a tap, and soon hang in their old place again.</summary>
public sealed class IOBatsFlying : IOSimpleTap, IStartsAnew
{
    const float SecondsInTheAir = 4;

    TimedTask? flying;

    /// <summary>The state to which they return.</summary>
    public int initialState { get; private set; }

    public override void Init()
    {
        base.Init();
        (isStatic, initialState) = (true, currentState);
        onReleaseFilter.RemoveInteractors(ID.WALL, ID.GROUNDSURFACE, ID.GAP);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isUsedUp = base.OnTap(point, pointerId);
        RunAnew(ref flying, RevertToInitialState());
        return isUsedUp;
    }

    public Steps RevertToInitialState()
    {
        yield return Wait.Seconds(SecondsInTheAir);
        ChangeTo(initialState);
    }

    /// <summary>Nobody finds them in the air.</summary>
    public override void FromJSON(JsonNode? node) { }
}
