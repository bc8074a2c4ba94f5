namespace Wuvi.Worlds.Monsters.Den;

/// <summary>The inside of a present: instruments go to one point, and each further one a little beside it.</summary>
public sealed class IOGiftsHolder : IOGifts
{
    const float Beside = 0.55f;

    protected override Vector3 SeatOf(IObject thing)
    {
        int place = Others(thing).Count();
        var rest = thing.Get<RestPoint>() is { isHandle: false } point ? point.restPoint : default;
        return baseLine - new Vector3(rest, place * 0.001f) + Vector3.UnitX * (place % 2 == 0 ? place : -place - 1) / 2 * Beside;
    }
}
