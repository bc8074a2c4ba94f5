namespace Wuvi.Engine.Host;

/// <summary>What a window needs of the game that it shows.</summary>
public interface IGame
{
    Stage Stage { get; }

    /// <summary>The game asks for its window to be closed.</summary>
    bool HasQuit { get; }

    void Tick();

    /// <summary>Another window has taken the keyboard.</summary>
    void OnFocusLost();

    /// <summary>The escape key.</summary>
    void OnBack();

    /// <summary>The last call before the window goes.</summary>
    void OnClosing();
}

/// <summary>How the window was left, to be opened like that again.</summary>
public sealed record WindowPlace(bool FullScreen = true, int Width = 1280, int Height = 720, int? X = null, int? Y = null);
