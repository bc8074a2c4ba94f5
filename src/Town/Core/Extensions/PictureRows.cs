namespace Wuvi.Core.Extensions;

/// <summary>Pictures in a row, of which a number says which are seen.</summary>
public static class PictureRows
{
    /// <summary>Shows the picture at that place and hides all others.</summary>
    public static void ShowOnly(this IReadOnlyList<Node> pictures, int place)
    {
        for (int i = 0; i < pictures.Count; i++) pictures[i].Show(i == place);
    }

    /// <summary>Shows so many from the first on, and hides the rest.</summary>
    public static void ShowFirst(this IReadOnlyList<Node> pictures, int count)
    {
        for (int i = 0; i < pictures.Count; i++) pictures[i].Show(i < count);
    }
}
