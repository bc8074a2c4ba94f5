namespace Wuvi.Engine.Drawing;

/// <summary>The pictures of a running stage go here.</summary>
public interface IScreen
{
    /// <summary>Whether all that was asked for can be drawn without a pause.</summary>
    bool IsReady { get; }

    /// <summary>What the system calls the graphics card.</summary>
    string GraphicsName => "unknown";

    /// <summary>Begins to make the next scene's sprites ready. They replace all others once the stage is covered.</summary>
    void PrepareScene(IEnumerable<Sprite> sprites);

    /// <summary>
    /// Frees memory before the next scene is read, and before the curtain opens on it. When memory is short, that holds up one picture.
    /// </summary>
    void MakeRoom() { }

    /// <summary>Adds what that scene has turned out to need, now that it stands on the stage.</summary>
    void CompleteScene(IEnumerable<Sprite> sprites);

    /// <summary>Begins to make more sprites ready, without holding up a picture.</summary>
    void Prepare(IEnumerable<Sprite> sprites);

    /// <summary>Makes more sprites ready for as long as the scene stands, also when the window changes its size.</summary>
    void PrepareToStay(IEnumerable<Sprite> sprites) => Prepare(sprites);
}
