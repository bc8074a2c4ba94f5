namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>A thing that brings the mazes as their screen does.</summary>
public sealed class IOScreenTap : IOSimple
{
    /// <summary>The screen whose mazes it brings.</summary>
    public Link<FGFMiniGameManager> GameManager;

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlayPickSound();
        GameManager.Value?.OpenCanvas();
        return true;
    }
}
