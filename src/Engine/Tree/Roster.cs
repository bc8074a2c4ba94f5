namespace Wuvi.Engine.Tree;

/// <summary>
/// A list in order of arrival that may change while it is walked, without allocating:
/// who leaves meanwhile is skipped, who joins waits for the next walk.
/// </summary>
public sealed class Roster<T> where T : class
{
    readonly List<T?> places = [];
    readonly Dictionary<T, int> placeOf = new(ReferenceEqualityComparer.Instance);
    int walkers;

    public int Count => placeOf.Count;

    public bool Add(T member)
    {
        if (placeOf.ContainsKey(member)) return false;
        // Where members come and go and nobody walks for a long time, the gaps would pile up.
        if (walkers == 0 && places.Count == places.Capacity && places.Count > placeOf.Count) CloseGaps();
        placeOf.Add(member, places.Count);
        places.Add(member);
        return true;
    }

    public bool Remove(T member)
    {
        if (!placeOf.Remove(member, out int place)) return false;
        places[place] = null;
        return true;
    }

    public List<T> ToList() => [.. places.OfType<T>()];

    public Walk GetEnumerator()
    {
        if (walkers++ == 0 && places.Count > placeOf.Count) CloseGaps();
        return new Walk(this, places.Count);
    }

    void CloseGaps()
    {
        places.RemoveAll(static member => member == null);
        for (int i = 0; i < places.Count; i++) placeOf[places[i]!] = i;
    }

    public struct Walk(Roster<T> roster, int end) : IDisposable
    {
        int place = -1;

        public readonly T Current => roster.places[place]!;

        public bool MoveNext()
        {
            while (++place < end)
                if (roster.places[place] != null) return true;
            return false;
        }

        public readonly void Dispose() => roster.walkers--;
    }
}
