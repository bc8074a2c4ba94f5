using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Spa.Salon;

/// <summary>The place where nails are done: a tap brings the panel with the hand. When that has left, the hand is washed.</summary>
public sealed class Nailpaint_Minigame : IOTapTarget
{
    /// <summary>The panel, with its <see cref="IONail"/>s, <see cref="IOPattern"/>s and the brush.</summary>
    [SetByScene] public Link<GamePanel> nailpaint_panel;

    bool knowsPanel;

    /// <summary>It also reaches what lies behind, such as whoever sits there.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        MoveTo();
        return false;
    }

    /// <summary>The panel comes.</summary>
    public void MoveTo()
    {
        if (nailpaint_panel.Value is not { } panel) return;
        if (!knowsPanel) panel.Closed += Wash;
        knowsPanel = true;
        panel.Open();
    }

    /// <summary>The panel goes, also when it is still on its way.</summary>
    public void BackTo() => nailpaint_panel.Value?.Close();

    void Wash()
    {
        if (nailpaint_panel.Value is not { } panel) return;
        foreach (var nail in panel.Content.GetAllBelow<IONail>(includeInactive: true)) nail.Colour = Tint.White;
        foreach (var choice in panel.Content.GetAllBelow<IOPattern>(includeInactive: true)) choice.Show(false);
    }
}
