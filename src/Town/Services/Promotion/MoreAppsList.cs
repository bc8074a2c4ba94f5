using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Wuvi.Services.Web;

namespace Wuvi.Services.Promotion;

/// <summary>A picture for a corner: how many turns it has, its side as a part of the view's height, its corner and its page.</summary>
public sealed record XmlContent(int priority, float scale, string align, string buttonDownloadLink, string buttonClickLink)
{
    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture,
            $"priority = {priority} scale = {scale} align = {align} button = {buttonDownloadLink} click = {buttonClickLink}");
}

/// <summary>A picture and the store page behind it.</summary>
public sealed record XML_Scroll(string Imagelink, string ImageClicklink);

/// <summary>A film of a game, and that game's store page.</summary>
public sealed record URL(string AppName, string VideoLink, string AppLink);

/// <summary>
/// A list of the makers' other games, in the order of its file. It comes from afar, so it is taken whole or not at all: it is short, and
/// leads only to safe addresses on machines that the settings name.
/// </summary>
public sealed class MoreAppsList
{
    public const int MostBytes = 1 << 18;

    const int MostEntries = 32, HighestPriority = 100, LongestName = 40, LongestFileName = 80, LongestText = 1000, LongestMessage = 200;
    const float LargestScale = 0.5f;

    readonly string source;

    MoreAppsList(XElement root, string source)
    {
        this.source = source;
        if (root.Name != "LOAD") throw new FormatException("it is no list of games");
        xmlContents = [.. root.Elements("Img").Select(ReadContent)];
        xmlContents_scroll =
            [.. root.Elements("Icon").Elements("Bottom").Select(entry => new XML_Scroll(Picture(entry), Address(entry, "ImageClicklink")))];
        urls = [.. root.Elements("Link").Select(ReadFilm)];
        if (xmlContents.Count + xmlContents_scroll.Count + urls.Count > MostEntries) throw new FormatException("it is too long");
    }

    public IReadOnlyList<XmlContent> xmlContents { get; }

    public IReadOnlyList<XML_Scroll> xmlContents_scroll { get; }

    public IReadOnlyList<URL> urls { get; }

    /// <summary>The addresses of all pictures that it names.</summary>
    public IEnumerable<string> Pictures =>
        xmlContents.Select(entry => entry.buttonDownloadLink).Concat(xmlContents_scroll.Select(entry => entry.Imagelink)).Distinct();

    /// <summary>The name under which a picture is kept: the end of its address.</summary>
    public static string FileName(string address) => address[(address.LastIndexOf('/') + 1)..];

    /// <param name="source">Where the list has come from; it may lead to that machine too.</param>
    /// <param name="error">What is wrong with it, if it is refused.</param>
    public static MoreAppsList? Read(byte[] bytes, string source, out string error)
    {
        try
        {
            error = "";
            return new(ForeignXml.Read(bytes), source);
        }
        catch (Exception failure) when (failure is XmlException or FormatException or OverflowException)
        {
            // Some messages repeat half of the file.
            error = $"{source}: {string.Concat(failure.Message.Take(LongestMessage))}";
            return null;
        }
    }

    static string Text(XElement entry, string attribute) => entry.Attribute(attribute)?.Value is { Length: <= LongestText } text
        ? text
        : throw new FormatException($"an entry has no {attribute}");

    XmlContent ReadContent(XElement entry)
    {
        int priority = int.Parse(Text(entry, "priority"), CultureInfo.InvariantCulture);
        float scale = float.Parse(Text(entry, "scale"), CultureInfo.InvariantCulture);
        return priority <= HighestPriority && scale is > 0 and <= LargestScale
            ? new(priority, scale, Text(entry, "Align"), Picture(entry), Address(entry, "ImageClicklink"))
            : throw new FormatException("a picture is too large or has too many turns");
    }

    URL ReadFilm(XElement entry) => Text(entry, "AppName") is { Length: <= LongestName } name
        ? new(name, Address(entry, "VideoLink"), Address(entry, "AppLink"))
        : throw new FormatException("a game's name is too long");

    string Address(XElement entry, string attribute)
    {
        string address = Text(entry, attribute);
        return Town.Current.Surroundings.Services.Promotion.MayLead(source, address)
            ? address
            : throw new FormatException($"it may not lead to \"{address}\"");
    }

    /// <summary>Its name becomes a file's, so it holds nothing but letters, digits and single dots.</summary>
    string Picture(XElement entry)
    {
        string address = Address(entry, "Imagelink"), name = FileName(address);
        return name.Length is > 0 and <= LongestFileName && char.IsAsciiLetterOrDigit(name[0])
            && name.All(sign => char.IsAsciiLetterOrDigit(sign) || sign is '.' or '-' or '_')
            ? address
            : throw new FormatException($"\"{name}\" is no plain name of a picture");
    }
}
