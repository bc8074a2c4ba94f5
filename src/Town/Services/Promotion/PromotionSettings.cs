using Wuvi.Services.Web;

namespace Wuvi.Services.Promotion;

/// <summary>Where the makers tell of their other games. What is left empty is neither asked for nor shown.</summary>
public sealed record PromotionSettings
{
    /// <summary>As whom the town sends somebody to a store.</summary>
    public const string Source = "wuvi";

    /// <summary>The list of the picture between the intro and home.</summary>
    public string PopupList { get; init; } = "";

    /// <summary>A text that changes whenever the list for the picture between the intro and home does.</summary>
    public string PopupVersion { get; init; } = "";

    /// <summary>The list of the pictures in a corner and of the icons in a row.</summary>
    public string ThumbsList { get; init; } = "";

    /// <summary>A text that changes whenever the list for the corner and the row of icons does.</summary>
    public string ThumbsVersion { get; init; } = "";

    /// <summary>The list of films.</summary>
    public string VideoList { get; init; } = "";

    /// <summary>The machines, besides its own, to which a list may lead: those of the stores.</summary>
    public IReadOnlyList<string> Hosts { get; init; } = [];

    /// <summary>The storage's name. Its pages put it, and a dot, before the addresses to which they lead.</summary>
    public string Bucket { get; init; } = "";

    /// <summary>The pages of the games that the billboard on the roof shows, by the names that its template gives them.</summary>
    public IReadOnlyDictionary<string, string> StorePages { get; init; } = new Dictionary<string, string>();

    /// <summary>Where the flying island above the roof leads.</summary>
    public string IslandPage { get; init; } = "";

    /// <summary>Where the globe on the home screen leads.</summary>
    public string GlobePage { get; init; } = "";

    /// <summary>By this name a store knows what has brought somebody.</summary>
    public string Campaign { get; init; } = Source;

    /// <summary>Whether that list or page may lead to this address: to its own machine, or to one that is named here.</summary>
    public bool MayLead(string from, string address) => WebClient.IsSafe(address, out var page)
        && (Hosts.Contains(page.Host) || WebClient.IsSafe(from, out var own) && own.Host == page.Host);

    /// <summary>A store page's address, with words behind it that tell the store where somebody has come from.</summary>
    public static string Referred(string page, string source, string medium, string campaign) =>
        $"{page}{(page.Contains('?') ? '&' : '?')}referrer="
        + Uri.EscapeDataString($"utm_source={source}&utm_medium={medium}&utm_campaign={campaign}");
}
