namespace Wuvi.Services.Ads;

/// <summary>
/// What in the town an advertisement belongs to. Banners and posters are of the usual kind, the gift's film is a character's.
/// </summary>
public enum AdPlacements
{
    Default, LevelSelection, Scene, CharacterSlot, Character, Object, CharacterObject, CharacterAnimation, SecondNetwork,
}

public enum AdType { Banner, Interstitial, Rewarded }

public enum BannerAdSizeEnum { Banner = 0, MediumRectangle = 2, LeaderBoard = 4, AdaptiveBanner = 5 }

/// <summary>Which edge of the view a banner lies at.</summary>
public enum AdPosition { Top, Bottom }

/// <summary>One advertising unit, as the settings file describes it.</summary>
public sealed record AdInfo
{
    static readonly Vector2 standard = new(840, 120);

    /// <summary>For the reader: the list that holds the unit decides.</summary>
    public AdType adType { get; init; }

    public BannerAdSizeEnum bannerAdSize { get; init; }

    public AdPosition adPosition { get; init; }

    public AdPlacements placementName { get; init; }

    /// <summary>What the network calls the unit. A rewarded unit without it is left out.</summary>
    public string androidAId { get; init; } = "";

    /// <summary>The unit's name on another platform; not read here.</summary>
    public string secondPlatformAdId { get; init; } = "";

    /// <summary>The unit's name in another store; not read here.</summary>
    public string otherStoreAdId { get; init; } = "";

    /// <summary>Loaded as soon as the network is ready.</summary>
    public bool loadAtStart { get; init; } = true;

    public string AdID => androidAId;

    /// <summary>Width and height in the view's units.</summary>
    public Vector2 BannerAdSize => bannerAdSize switch
    {
        BannerAdSizeEnum.Banner => standard,
        BannerAdSizeEnum.MediumRectangle => new(720, 600),
        BannerAdSizeEnum.LeaderBoard => new(1050, 130),
        BannerAdSizeEnum.AdaptiveBanner => new(Units.View.X, 120),
        _ => Improper(),
    };

    static Vector2 Improper()
    {
        Log.Error("Ad Size Not Proper");
        return standard;
    }
}
