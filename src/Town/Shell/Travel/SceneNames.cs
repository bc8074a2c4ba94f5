namespace Wuvi.Shell.Travel;

/// <summary>The screens around the rooms, in the order in which a child meets them.</summary>
public static class SceneNames
{
    public const string Intro = "home/intro", HomeScreen = "home/home";

    /// <summary>A picture of another game, between the intro and home.</summary>
    public const string AdPopup = "home/popup";

    /// <summary>The board of worlds.</summary>
    public const string LevelSelectionScene = "boards/worlds";

    /// <summary>The board of one world's scenes; its configuration says which world.</summary>
    public const string SceneSelection = "boards/scenes";
}
