namespace Wuvi.Core.Kinds;

/// <summary>The kinds of entity that may take an object when it is let go, or that it may work on while it is held over them.</summary>
public sealed class IFilter
{
    /// <summary>What takes nearly everything that can be carried.</summary>
    public static readonly int[] Everyday =
    [
        ID.DELETE, ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.CHARACTER_HAND, ID.BOUNDARIES, ID.BASKET, ID.CHAIR, ID.DUSTBIN,
        ID.CONVEYOR_BELT, ID.GIFTPAPER, ID.GAP, ID.TRASH,
    ];

    readonly HashSet<int> interactors = [];

    /// <summary>The kinds that content has added. They stay, whatever the class removes or resets.</summary>
    public int[] Extras { get; set; } = [];

    public void AddInteractors(params int[] ids) => interactors.UnionWith(ids);

    public void RemoveInteractors(params int[] ids) => interactors.ExceptWith(ids);

    public void Reset() => interactors.Clear();

    public bool IsMatch(int id) => interactors.Contains(id) || Extras.Contains(id);
}
