namespace Wuvi.Core.Scenes;

/// <summary>Lies before the whole room for a while, and keeps fingers and drops from it.</summary>
public interface IForeground : IMortal
{
    /// <summary>It is coming or going, so the scene is not at rest.</summary>
    bool IsMoving { get; }

    /// <summary>Whether it keeps a finger at that point from the thing.</summary>
    bool Covers(IObject thing, Vector2 point);

    /// <summary>Whether one is on it and the other behind it.</summary>
    bool Separates(Node one, Node other);

    /// <summary>True uses the back button up.</summary>
    bool OnBackButton();
}
