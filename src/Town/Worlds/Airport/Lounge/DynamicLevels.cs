namespace Wuvi.Worlds.Airport.Lounge;

/// <summary>
/// A row of buttons that spreads itself over its width: the second one stands in the middle, the others step by step beside it.
/// </summary>
public sealed class DynamicLevels : IOTapTarget
{
    /// <summary>The buttons, from the left.</summary>
    [Own] public List<IObject> levels = [];

    /// <summary>The height at which the feet of the buttons stand.</summary>
    [Place] public Vector2 baseLine;

    /// <summary>How wide the row is; left out, as wide as the view.</summary>
    [Span] public float width;

    public override void Init() { }

    /// <summary>Runs as soon as it is in its scene.</summary>
    public void ButtonPlacing()
    {
        float dist = (width > 0 ? width : iSystem.cameraSize.X) / levels.Count;
        float foot = Node.ToWorld(new(baseLine, 0)).Y;
        foreach (var (place, button) in levels.Index())
        {
            float height = Node.ToLocal(button.PositionAfterSettingBottom(foot)).Y;
            button.LocalPosition = new((place - 1) * dist, height, button.LocalPosition.Z);
        }
    }

    public override void OnRegistered()
    {
        base.OnRegistered();
        ButtonPlacing();
    }
}
