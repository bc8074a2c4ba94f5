using Wuvi.Palette;

namespace Wuvi.Worlds.Airport.Lounge;

/// <summary>For a scene whose people have a size of their own: whoever comes out of its drawer has that size at once.</summary>
public sealed class PalleteModifier : Component, IForScenes, IUpdates
{
    bool flag = true;

    CharacterPalette? Drawer => Get<InteractiveSystem>()!.gameplay.palette;

    /// <summary>The drawer comes in a few ticks after its scene.</summary>
    public void Update()
    {
        if (!flag || Drawer is not { } drawer) return;
        drawer.ChangeCharacterScaling(drawer.GetISystem()!.CharScale);
        flag = false;
    }

    /// <summary>For clips: the drawer is gone from the view, with its button.</summary>
    public void HidePallete() => Drawer?.Node.SetActive(false);
}
