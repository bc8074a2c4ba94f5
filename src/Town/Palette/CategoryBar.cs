namespace Wuvi.Palette;

/// <summary>Lines up those of its buttons that are shown, and marks one. With more than fit, it can be pulled sideways.</summary>
public sealed class CategoryBar : Component
{
    const float Pitch = 1.53f;

    /// <summary>The room that it has, about its node.</summary>
    [Span] public float width;

    /// <summary>Lies behind the chosen button.</summary>
    [Own] public Node marker = null!;

    float scrolled;

    public List<CategoryButton> Buttons => Node.GetAllBelow<CategoryButton>(includeInactive: true);

    [field: Own] public CategoryButton? Chosen { get; private set; }

    public void Choose(TabType types)
    {
        Chosen = Buttons.Find(button => button.types == types);
        Scroll(0);
    }

    /// <summary>Answers how far it has really gone.</summary>
    public float Scroll(float way)
    {
        List<Node> shown = [.. Node.Children.Where(child => child != marker && child.ActiveSelf)];
        // Half a face at the edge tells that there are more.
        float pitch = shown.Count * Pitch <= width ? Pitch : width / (MathF.Floor(width / Pitch) - 0.5f);
        float needed = shown.Count * pitch, before = scrolled;
        scrolled = Math.Clamp(scrolled + way, Math.Min(0, width - needed), 0);
        foreach (var (index, button) in shown.Index())
            button.LocalPosition = button.LocalPosition.SetX(scrolled - Math.Min(needed, width) / 2 + (index + 0.5f) * pitch);
        marker.Visible = Chosen is { Node.ActiveSelf: true };
        marker.LocalPosition = marker.LocalPosition.SetX(Chosen?.Node.LocalPosition.X ?? 0);
        return scrolled - before;
    }
}
