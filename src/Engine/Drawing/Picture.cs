using System.Runtime.InteropServices;

namespace Wuvi.Engine.Drawing;

/// <summary>Half of the view: the points on the side of a line to which its normal points.</summary>
public readonly record struct Cut(Vector2 Normal, float Distance)
{
    public float Margin(Vector2 point) => Vector2.Dot(Normal, point) - Distance;
}

/// <summary>One sprite in a picture. <paramref name="Place"/> leads from the sprite's own units into the view.</summary>
/// <param name="IsLit">Whether it is as light as the picture's <see cref="LightMap"/> says, and not in a light of its own.</param>
public readonly record struct Stamp(Sprite Sprite, Matrix3x2 Place, Tint Tint, int FirstCut, int CutCount, bool IsLit);

/// <summary>
/// What is to be seen, back to front, as a list that any painter can follow. It is reused and allocates nothing once warm.
/// </summary>
public sealed class Picture
{
    /// <summary>The most corners that cutting may leave a sprite with.</summary>
    public const int MostCorners = 40;

    /// <summary>Enough for most scenes, so that the list does not grow in the middle of play.</summary>
    const int ManySprites = 1024;

    static readonly Bounds Everything = new(Vector2.Zero, Units.View);

    readonly List<Stamp> stamps = new(ManySprites);
    readonly List<Cut> cuts = [];
    readonly DepthSorter sorter = new();
    Matrix3x2 worldToView;

    public ReadOnlySpan<Stamp> Stamps => CollectionsMarshal.AsSpan(stamps);

    public LightMap Light { get; } = new();

    /// <summary>What is stamped now shines by itself, as the interface does.</summary>
    internal bool Shines { get; set; }

    /// <summary>Those of the groups that are being drawn.</summary>
    internal List<SpriteMask> Masks { get; } = [];

    /// <summary>Takes the whole stage: the scenes through their camera, then the interface.</summary>
    /// <param name="pixel">The size of a screen pixel in the view; the camera moves by whole ones, so that nothing shimmers.</param>
    public void Take(Stage stage, float pixel = 1)
    {
        Clear();
        if (!stage.IsCovered && stage.Camera.Value is { } camera)
        {
            var view = camera.WorldToView;
            view.Translation = Vector2.Round(view.Translation / pixel) * pixel;
            AddScenes(stage, view);
        }
        Add(stage.Overlay, Camera.OverlayToView);
    }

    /// <summary>The scenes in their light, without the interface; or only what hangs under one node.</summary>
    public void AddScenes(Stage stage, in Matrix3x2 view, Node? only = null)
    {
        Light.Take(stage, view);
        Add(only ?? stage.Root, view);
    }

    public void Clear()
    {
        stamps.Clear();
        cuts.Clear();
    }

    public void Add(Node root, in Matrix3x2 view)
    {
        worldToView = view;
        sorter.Draw(root, this);
    }

    /// <summary>Adds a sprite whose node is at <paramref name="world"/>, cut by all cuts made since <paramref name="firstCut"/>.</summary>
    public void Stamp(Sprite sprite, in Matrix3x2 world, Tint tint, int? firstCut = null)
    {
        var nodeToView = world * worldToView;
        if (tint.A <= 0 || !sprite.Bounds.Transformed(nodeToView).Overlaps(Everything)) return;
        int first = firstCut ?? BeginCuts();
        stamps.Add(new(sprite.Undyed, sprite.ToNode * nodeToView, tint * sprite.Dye, first, cuts.Count - first, !Shines && !Light.IsFull));
    }

    /// <summary>The mark to give to <see cref="Stamp"/> for the cuts that follow.</summary>
    public int BeginCuts()
    {
        int first = cuts.Count;
        foreach (var mask in Masks) mask.Cut(this);
        return first;
    }

    /// <summary>Keeps what lies to the left of the way from <paramref name="a"/> to <paramref name="b"/> in the world.</summary>
    public void KeepLeftOf(Vector2 a, Vector2 b)
    {
        var normal = Vector2.TransformNormal(new(a.Y - b.Y, b.X - a.X), worldToView);
        cuts.Add(new(normal, Vector2.Dot(normal, Vector2.Transform(a, worldToView))));
    }

    /// <summary>Cuts a convex outline in the view down to what the stamp shows of it, and says how many corners are left.</summary>
    public int Clip(in Stamp stamp, Span<Vector2> corners, int count)
    {
        Span<Vector2> kept = stackalloc Vector2[MostCorners];
        foreach (var cut in CollectionsMarshal.AsSpan(cuts).Slice(stamp.FirstCut, stamp.CutCount))
        {
            int keptCount = 0;
            for (int i = 0; i < count && keptCount < MostCorners - 1; i++)
            {
                Vector2 from = corners[i], to = corners[(i + 1) % count];
                float a = cut.Margin(from), b = cut.Margin(to);
                if (a >= 0) kept[keptCount++] = from;
                if (a >= 0 != b >= 0) kept[keptCount++] = Vector2.Lerp(from, to, a / (a - b));
            }
            kept[..(count = keptCount)].CopyTo(corners);
        }
        return count;
    }
}
