using Wuvi.Kit.Flying;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Kit.Panels;

/// <summary>
/// Dims the room and holds it still for as long as any panel is up: no scrolling, drawer, arrows or flight. Fingers and drops reach
/// only the panel that came last, and that only while it stands. The template "kit/veil".
/// </summary>
public sealed class Veil : Component, IForeground, ILateUpdates
{
    /// <summary>Before all that stands on the floor, behind what is carried.</summary>
    const float Depth = -27;

    readonly Links<GamePanel> panels = new();
    [Own] InteractiveSystem iSystem = null!;
    (bool LockX, bool LockY, int Level, bool HasDrawer, bool HasArrows) before;

    public bool IsMoving => panels.Any(panel => panel.IsMoving);

    internal static IEnumerable<Sprite> Sprites => Renderer.SpritesBelow(Original.Root);

    static Template Original => Stage.Current.Content.FindTemplate("kit/veil")!;

    GamePanel Front => panels[^1];

    public bool Covers(IObject thing, Vector2 point) => Front.IsMoving
        || !(thing.Node.IsWithin(Front.Content) || (!Front.IsOver(point) && Front.stillTouchable.Any(thing.Node.IsWithin)));

    public bool Separates(Node one, Node other) => panels.Any(panel =>
        one.IsWithin(panel.Content) != other.IsWithin(panel.Content));

    /// <summary>Closes the foremost panel. While that leaves, nothing more: a child who presses twice stays in the room.</summary>
    public bool OnBackButton()
    {
        Front.Close();
        return true;
    }

    public void LateUpdate()
    {
        if (panels.Count == 0) return;
        Node.Flourish.Alpha = Math.Clamp(Math.Max(panels[0].Openness, Front.Openness), 0, 1);
        Stage.Pointers.Focus = Front.IsMoving ? Node : Front.Content;
        // A thing that is held at the edge would else wind the room up, to jump when it is free again.
        iSystem.scrollingListner.ChangeCameraPosition(iSystem.scrollingListner.camPosition);
    }

    /// <summary>The scene's veil, made if there is none, with this panel before all others.</summary>
    internal static Veil Behind(GamePanel panel, InteractiveSystem system)
    {
        if (system.Foreground.Value is not Veil veil)
        {
            veil = Original.Instantiate(system.Camera.Node, system.Camera.Node.Position.SetZ(Depth)).Get<Veil>()!;
            veil.HoldRoom(system);
        }
        panel.Depth = veil.panels.Count == 0 ? Depth - 1 : veil.Front.Depth - GamePanel.Thickness;
        veil.panels.Add(panel);
        veil.LateUpdate();
        return veil;
    }

    internal void Remove(GamePanel panel)
    {
        panels.Remove(panel);
        if (panels.Count > 0) return;
        (iSystem.Foreground, Stage.Pointers.Focus, Node.Visible) = (null, null, false);
        Node.Destroy();
        if (iSystem.Node.ActiveInTree) FreeRoom();
    }

    void HoldRoom(InteractiveSystem system)
    {
        (iSystem, system.Foreground) = (system, this);
        var (room, drawer) = (system.scrollingListner, system.gameplay.palette);
        before = (room.lockX, room.lockY, room.MultiTrackIndex, drawer is { IsShowing: not State.NA },
            GameManager_2.Instance.floors.Node.ActiveSelf);
        room.lockX = room.lockY = true;
        drawer?.animationSelector.HideUI();
        if (before.HasDrawer) drawer!.TogglePalette(State.NA);
        GameManager_2.ShowUpDownButtons(false);
        system.creator.ShowControls(false);
        system.Node.First<IOFly>()?.StopFlying();
    }

    void FreeRoom()
    {
        var room = iSystem.scrollingListner;
        (room.lockX, room.lockY, room.MultiTrackIndex) = (before.LockX, before.LockY, before.Level);
        if (before.HasDrawer) iSystem.gameplay.palette!.TogglePalette(State.Hidden);
        GameManager_2.ShowUpDownButtons(before.HasArrows);
        iSystem.creator.ShowControls(true);
    }
}
