/*
 * Draws a tree by gathering entries with sortable keys, sorting the keys and drawing in their
 * order. A group is one entry among its surroundings, and DrawGroup calls itself to sort what is
 * inside. All levels share the two lists as a stack: each works on the end of them and cuts its
 * part off when it is done.
 */
using System.Runtime.InteropServices;

namespace Wuvi.Engine.Drawing;

/// <summary>Lets the renderers of a tree draw from far to near: by z, then by order, then as they stand in the tree.</summary>
sealed class DepthSorter
{
    /// <summary>
    /// From the top, a key holds 28 bits of nearness, 12 of order and 24 of index in the entries,
    /// so sorting plain numbers gives the drawing order.
    /// </summary>
    const int IndexBits = 24, OrderBits = 12;

    readonly List<Entry> entries = [];
    readonly List<ulong> keys = [];

    /// <summary>A renderer, or without one a whole group.</summary>
    readonly record struct Entry(Node Node, Renderer? Renderer, Matrix3x2 World, float Alpha, bool Shines);

    public void Draw(Node root, Picture picture) => DrawGroup(root, root.DrawnInWorld, 1, root.Shines, picture);

    void DrawGroup(Node group, in Matrix3x2 world, float alpha, bool shines, Picture picture)
    {
        int first = entries.Count;
        Gather(group, world, 0, alpha, shines);
        int count = entries.Count - first;
        // Sorting is not stable, so the place in the tree is part of the key.
        CollectionsMarshal.AsSpan(keys).Slice(first, count).Sort();
        // Groups drawn in this loop add their entries behind this slice and remove them again, so
        // the indices in its keys stay right.
        for (int i = first; i < first + count; i++)
        {
            var entry = entries[(int)(keys[i] & (1 << IndexBits) - 1)];
            picture.Shines = entry.Shines;
            if (entry.Renderer != null)
            {
                entry.Renderer.Draw(picture, entry.World, entry.Alpha);
                continue;
            }
            if (entry.Node.Mask is { } mask) picture.Masks.Add(mask);
            DrawGroup(entry.Node, entry.World, entry.Alpha, entry.Shines, picture);
            if (entry.Node.Mask != null) picture.Masks.RemoveAt(picture.Masks.Count - 1);
        }
        entries.RemoveRange(first, count);
        keys.RemoveRange(first, count);
    }

    /// <summary>
    /// Depth is summed from the group and not from the world, so nothing outside a group can come
    /// between its parts.
    /// </summary>
    void Gather(Node node, in Matrix3x2 world, float z, float alpha, bool shines)
    {
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Renderer { Enabled: true } picture) Add(new(node, picture, world, alpha, shines), z, picture.order);

        for (int i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            if (!child.ActiveSelf || !child.Visible) continue;
            float childZ = z + child.DrawnDepthInParent;
            float childAlpha = alpha * child.Pose.Alpha * child.Flourish.Alpha;
            bool childShines = shines || child.Shines;
            if (child.IsGroup) Add(new(child, null, child.Drawn * world, childAlpha, childShines), childZ, 0);
            else Gather(child, child.Drawn * world, childZ, childAlpha, childShines);
        }
    }

    void Add(in Entry entry, float z, int order)
    {
        ulong nearness = (ulong)(DepthStep.Of(DepthStep.Farthest) - DepthStep.Of(z));
        // Order 0 becomes 2048 and -3 becomes 2045. Orders beyond -2048 to 2047 are clamped, or
        // they would spill into the bits of the depth.
        ulong rank = (ulong)Math.Clamp(order + (1 << OrderBits - 1), 0, (1 << OrderBits) - 1);
        keys.Add((nearness << OrderBits | rank) << IndexBits | (uint)entries.Count);
        entries.Add(entry);
    }
}
