namespace Wuvi.Kit.Paths;

/// <summary>For things that go round and round, all equally fast: whoever boards where another passes is behind it for ever.</summary>
static class Ring
{
    /// <summary>How far apart two board it, in parts of the width of both.</summary>
    const float Apart = 0.4f;

    /// <summary>
    /// Where the newest rider boards: at the free place that is nearest to its own, before or after that; if there is none, at its own.
    /// </summary>
    /// <param name="riders">Each with its place, the newest last.</param>
    /// <param name="places">How many there are round the ring.</param>
    public static int PlaceOfNewest(List<(IObject? Thing, int Place)> riders, int places, Func<int, Vector2> pointAt)
    {
        var (newest, wished) = riders[^1];
        return Enumerable.Range(0, places / 2).SelectMany(way => (int[])[wished + way, wished - way + places])
            .Select(place => place % places).FirstOrDefault(IsFree, wished);

        bool IsFree(int place) => riders.TrueForAll(other => other.Thing is not { } thing || thing == newest
            || Vector2.Distance(pointAt(place), pointAt(other.Place)) > (newest!.Width + thing.Width) * Apart);
    }
}
