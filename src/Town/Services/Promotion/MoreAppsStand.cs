namespace Wuvi.Services.Promotion;

/// <summary>Has the pictures of other games shown in the scene in which it stands.</summary>
public sealed class MoreAppsStand : Component
{
    /// <summary>Where the row of icons begins.</summary>
    [Own] public Node content = null!;

    /// <summary>The panel around the row.</summary>
    [Own] public Node contentCanvas = null!;

    protected override void Awake() => this.After(Wait.Frame, () =>
    {
        var thumbs = PluginManager.Instance.MoreAppsThumb;
        thumbs.DisplayMoreAppsThumb(null, Town.Current.Scene!.Layout!.Name);
        thumbs.DisplayMoreAppsThumb_Scroll(content, contentCanvas);
    });
}
