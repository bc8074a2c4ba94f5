using System.Xml;
using System.Xml.Linq;

namespace Wuvi.Services.Web;

/// <summary>A page so plain that the town can show it by itself: one picture, and a few links. A browser shows the same file.</summary>
public sealed record WebPage(string Picture, IReadOnlyList<(string Text, string Address)> Links)
{
    /// <summary>A page this plain is much shorter.</summary>
    public const int MostBytes = 64 << 10;

    const int MostLinks = 4, LongestText = 24;

    /// <summary>The page's "img" and each "a"; none when it is more than that, or no well-formed XML.</summary>
    /// <param name="address">The page's own, from which others may be counted.</param>
    public static WebPage? Read(byte[] bytes, string address)
    {
        try
        {
            var elements = ForeignXml.Read(bytes).DescendantsAndSelf().ToLookup(element => element.Name.LocalName);
            var links = elements["a"].Select(link => (link.Value.Trim(), Whole(link, "href"))).ToList();
            return elements["img"].ToList() is [var picture] && links.Count <= MostLinks
                && links.TrueForAll(link => link.Item1.Length <= LongestText)
                ? new(Whole(picture, "src"), links)
                : null;
        }
        catch (Exception failure) when (failure is XmlException or UriFormatException)
        {
            return null;
        }

        string Whole(XElement element, string attribute) =>
            new Uri(new Uri(address), element.Attribute(attribute)?.Value ?? "").AbsoluteUri;
    }
}
