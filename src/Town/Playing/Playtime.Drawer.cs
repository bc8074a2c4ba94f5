using Wuvi.Palette;

namespace Wuvi.Playing;

// The drawer of people.
public sealed partial class Playtime
{
    const float DeepInDrawer = 1000;

    public CharacterPalette Drawer => Scene.gameplay.palette ?? throw new PlayException($"{SceneName} has no drawer");

    /// <summary>The people on the open page, from left to right.</summary>
    public List<PaletteObject> InDrawer =>
        [.. Drawer.content.GetCharactersLoadedInPalette().Where(entry => entry is not PalettePlaceHolder)];

    public Playtime OpenDrawer() => Drawer.IsShowing == State.Visible ? this : Press(Drawer.toggleButton);

    public Playtime ShutDrawer() => Drawer.IsShowing == State.Visible ? Press(Drawer.toggleButton) : this;

    /// <summary>Presses a face or an arrow of the drawer, and waits until everybody has come.</summary>
    public Playtime Browse(string button) => OpenDrawer().Press(Button(button));

    /// <summary>Pulls somebody out, leafing through everybody if need be. What the answer is told next says where it goes.</summary>
    public Carrying Take(string name, int? finger = null)
    {
        PaletteObject? Found() => InDrawer.Find(someone => someone.Name == name);
        bool CanPress(string arrow) => Drawer.drawer.Find(arrow)!.ActiveSelf;

        OpenDrawer();
        if (Found() == null) Browse("all");
        foreach (string arrow in (string[])["rightScroll", "leftScroll"])
            while (Found() == null && CanPress(arrow)) Browse(arrow);
        var someone = Found() ?? throw new PlayException($"{name} is not in the drawer");
        Say($"Take {name}");
        var hand = Finger(finger ?? handId).Press(Scene.Camera.ToView(someone.MainCollider.Bounds.Centre)).Slide(0, -100, 4);
        return someone.IsSelected ? new Carrying(this, hand, someone) : throw new PlayException($"{name} did not come along");
    }

    /// <param name="x">Where in the view.</param>
    public Playtime PutBack(string name, float x = 1024)
    {
        // The open drawer hides the room's upper part, so it is opened with a second finger.
        var carrying = Drag(name);
        if (Drawer.IsShowing != State.Visible) Finger(1).Press(Drawer.toggleButton.CentreInView).Lift();
        return carrying.Finger.MoveTo(new(x, DeepInDrawer), 20).Rest(0.5f).Lift().Settle();
    }

    Playtime Press(Button button) => Click(button).Wait(0.6f).WaitUntil(
        () => Drawer.IsShowing != State.Visible
            || Drawer.content.Row?.paletteObjects.Any(entry => entry is PalettePlaceHolder { LeadsToCreator: false }) != true,
        "everybody has come");
}
