using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Home;

/// <summary>In winter, gives its scene another backdrop and shows every layer whose name begins with "snow".</summary>
public sealed class WinterDress : Component
{
    /// <summary>The backdrop under snow.</summary>
    public Sprite? winterBackdrop;

    protected override void Awake()
    {
        if (!SnowFall.IsWinter(SceneBuilder.Instance.CurrentMonth) || Node.GetAbove<InteractiveSystem>()?.Node is not { } scene) return;
        scene.Find("backdrop")!.Get<SpriteRenderer>()!.sprite = winterBackdrop;
        foreach (var node in scene.SelfAndDescendants()) node.Visible |= node.Name.StartsWith("snow", StringComparison.Ordinal);
    }
}
