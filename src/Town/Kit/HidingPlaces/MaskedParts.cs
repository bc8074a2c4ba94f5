namespace Wuvi.Kit.HidingPlaces;

/// <summary>Pictures that a mask cuts for as long as they are behind something.</summary>
sealed class MaskedParts(SpriteMask mask)
{
    readonly List<Renderer> masked = [];

    /// <summary>All that the node shows now, but for what another mask cuts.</summary>
    public void Cover(Node root)
    {
        foreach (var part in root.GetAllBelow<Renderer>(includeInactive: true))
        {
            if (part.mask != null) continue;
            part.mask = mask;
            masked.Add(part);
        }
    }

    public void UncoverAllBut(Func<Node, bool> isBehind)
    {
        for (int i = masked.Count - 1; i >= 0; i--)
        {
            if (!masked[i].IsDestroyed && isBehind(masked[i].Node)) continue;
            masked[i].mask = null;
            masked.RemoveAt(i);
        }
    }
}
