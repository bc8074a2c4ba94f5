namespace Wuvi.Kit.HidingPlaces;

/// <summary>Pictures that a mask cuts for as long as they are behind something.</summary>
sealed class MaskedParts(SpriteMask mask, Func<Node, bool> isBehind)
{
    readonly List<Renderer> masked = [];

    /// <summary>All that the node has, but for what another mask cuts.</summary>
    public void Cover(Node root)
    {
        foreach (var part in root.GetAllBelow<Renderer>(includeInactive: true))
        {
            if (part.mask != null) continue;
            part.mask = mask;
            masked.Add(part);
        }
    }

    /// <summary>Lets go of what has left; in every tick.</summary>
    public void Update()
    {
        for (int i = masked.Count - 1; i >= 0; i--)
            if (masked[i].IsDestroyed || !isBehind(masked[i].Node)) Uncover(i);
    }

    public void UncoverAll()
    {
        while (masked.Count > 0) Uncover(masked.Count - 1);
    }

    void Uncover(int place)
    {
        masked[place].mask = null;
        masked.RemoveAt(place);
    }
}
