using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg;
using Svg.Skia;

namespace Wuvi.Engine.Drawing;

/// <summary>A group with an id directly below a drawing's root.</summary>
public sealed class SvgLayer(string name, Vector2 pivot, bool isHidden, string? tintedAs, Func<Sprite> draw)
{
    readonly Lazy<Sprite> sprite = new(() =>
    {
        var drawn = draw();
        drawn.TintedAs = tintedAs;
        return drawn;
    });

    public string Name => name;

    public Vector2 Pivot => pivot;

    public bool IsHidden => isHidden;

    /// <summary>Whose colour it is drawn to take: "skin", "hair" or "cloth". None for a layer in its own colours.</summary>
    public string? TintedAs => tintedAs;

    public Sprite Sprite => sprite.Value;
}

/// <summary>
/// One SVG file, cut into its layers; docs/drawing.md has the conventions. All that it shows lies in it: a drawing from afar can neither
/// open files nor ask other machines.
/// </summary>
public sealed partial class SvgDrawing
{
    readonly Lazy<Sprite> whole;
    readonly Func<string> readText;
    readonly WeakReference<XElement?> parsed = new(null);

    /// <summary>For what no look at the file finds: an animation may change where a picture comes from.</summary>
    static SvgDrawing() => SvgDocument.ResolveExternalImages = SvgDocument.ResolveExternalElements = ExternalType.None;

    public SvgDrawing(string guid, Func<string> readText)
    {
        (Guid, this.readText) = (guid, readText);
        var root = Xml;
        float[] box = Numbers(root, "viewBox", 4) ?? throw Mistake(root, "the drawing has no viewBox");
        ViewBox = SKRect.Create(box[0], box[1], box[2], box[3]);
        Pivot = PivotOf(root) ?? new(ViewBox.MidX, ViewBox.Bottom);

        Layers = [.. root.Elements().Where(IsLayer).Select(Layer)];
        bool isBackdrop = root.Attribute("data-bleed")?.Value == "background";
        whole = new(() => Draw(guid, (group, _) => !IsHidden(group), Pivot, isBackdrop));
    }

    public string Guid { get; }

    /// <summary>It takes much memory, so it is kept only while it is in use, and read again when another layer is to be drawn.</summary>
    public XElement Xml
    {
        get
        {
            if (!parsed.TryGetTarget(out var root)) parsed.SetTarget(root = Parse());
            return root;
        }
    }

    public SKRect ViewBox { get; }

    public Vector2 Pivot { get; }

    public IReadOnlyList<SvgLayer> Layers { get; }

    /// <summary>All shown layers as one sprite.</summary>
    public Sprite Whole => whole.Value;

    public static bool IsLayer(XElement element) => element.Name.LocalName == "g" && element.Attribute("id") != null;

    public ContentException Mistake(XObject where, string what) => new(Guid + ".svg", ((IXmlLineInfo)where).LineNumber, what);

    static bool IsHidden(XElement group) => group.Attribute("data-hidden") != null;

    /// <summary>A picture inside the drawing has pixels: a whole SVG could lead out again, also one that calls itself a PNG.</summary>
    [GeneratedRegex(@"url\((?![""'\s]*#)|\bdata:(?!image/(png;base64,iVBOR|jpeg;base64,/9j/))", RegexOptions.IgnoreCase)]
    private static partial Regex WayOut();

    static bool LeadsOut(XAttribute attribute) => WayOut().IsMatch(attribute.Value)
        || attribute.Name.LocalName == "href" && !attribute.Value.StartsWith('#')
        && !attribute.Value.StartsWith("data:", StringComparison.Ordinal);

    XElement Parse()
    {
        XElement root;
        try
        {
            root = XDocument.Parse(readText(), LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException mistake)
        {
            throw new ContentException(Guid + ".svg", mistake.LineNumber, mistake.Message);
        }
        foreach (var element in root.DescendantsAndSelf())
        {
            if (element.Name.LocalName == "style") throw Mistake(element, "a drawing has no <style>, which may name other files");
            if (element.Attributes().FirstOrDefault(LeadsOut) is { } way)
                throw Mistake(way, $"{way.Name.LocalName} leads out of the drawing");
        }
        return root;
    }

    SvgLayer Layer(XElement group, int place)
    {
        string name = group.Attribute("id")!.Value;
        var pivot = PivotOf(group) ?? Pivot;
        return new(name, pivot, IsHidden(group), group.Attribute("data-tint")?.Value,
            () => Draw($"{Guid}#{name}", (_, index) => index == place, pivot, isOpaque: false));
    }

    Sprite Draw(string name, Func<XElement, int, bool> isDrawn, Vector2 pivot, bool isOpaque)
    {
        var root = Xml;
        var groups = root.Elements().Where(IsLayer).Where(isDrawn).ToList();
        var cut = new XElement(root.Name, root.Attributes(), root.Elements(root.Name.Namespace + "defs"), groups);
        cut.SetAttributeValue("width", ViewBox.Width);
        cut.SetAttributeValue("height", ViewBox.Height);
        var picture = new SKSvg().Load(cut.CreateReader()) ?? throw Mistake(root, $"{name} cannot be drawn");
        var sprite = new Sprite(name, picture, SKRect.Create(ViewBox.Size), pivot - new Vector2(ViewBox.Left, ViewBox.Top), isOpaque);
        sprite.Drawing = this;
        if (groups.Select(group => Numbers(group, "data-slice", 4)).FirstOrDefault() is [var left, var top, var right, var bottom])
            sprite.Middle = sprite.BoundsOf(new(left, top, ViewBox.Width - right, ViewBox.Height - bottom));
        return sprite;
    }

    Vector2? PivotOf(XElement element) => Numbers(element, "data-pivot", 2) is { } pivot ? new Vector2(pivot) : null;

    float[]? Numbers(XElement element, string attribute, int count)
    {
        if (element.Attribute(attribute)?.Value is not { } text) return null;
        float[] numbers = [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(word => float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : float.NaN)];
        return numbers.Length == count && !numbers.Any(float.IsNaN)
            ? numbers
            : throw Mistake(element, $"{attribute} needs {count} numbers");
    }
}
