namespace Wuvi.Services;

/// <summary>What the rooms need to know of advertising.</summary>
public static class AdsHandler
{
    /// <summary>How much of the view's top a banner covers, in world units; 0 while none shows.</summary>
    public static float BannerHeight
    {
        get => Town.Current.BannerHeight;
        set => Town.Current.BannerHeight = value;
    }
}
