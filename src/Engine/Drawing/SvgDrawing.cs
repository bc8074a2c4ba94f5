using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Wuvi.Engine.Drawing;

/// <summary>A group with an id directly below a drawing's root.</summary>
public sealed class SvgLayer(string name, Vector2 pivot, bool isHidden, string? tintedAs, Func<Sprite> draw)
{
    readonly Lazy<Sprite> sprite = new(draw);

    public string Name => name;

    public Vector2 Pivot => pivot;

    public bool IsHidden => isHidden;

    /// <summary>Whose colour it is drawn to take: "skin", "hair" or "cloth". None for a layer in its own colours.</summary>
    public string? TintedAs => tintedAs;

    public Sprite Sprite => sprite.Value;
}

/// <summary>One SVG file, cut into its layers; docs/drawing.md has the conventions.</summary>
public sealed class SvgDrawing
{
    readonly Lazy<Sprite> whole;

    public SvgDrawing(string guid, string text)
    {
        Guid = guid;
        try
        {
            Xml = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException mistake)
        {
            throw new ContentException(guid + ".svg", mistake.LineNumber, mistake.Message);
        }
        float[] box = Numbers(Xml, "viewBox", 4) ?? throw Mistake(Xml, "the drawing has no viewBox");
        ViewBox = SKRect.Create(box[0], box[1], box[2], box[3]);
        Pivot = PivotOf(Xml) ?? new(ViewBox.MidX, ViewBox.Bottom);

        var groups = Xml.Elements().Where(IsLayer).ToList();
        Layers = [.. groups.Select(Layer)];
        bool isBackdrop = Xml.Attribute("data-bleed")?.Value == "background";
        whole = new(() => Draw(guid, groups.Where(group => !IsHidden(group)), Pivot, isBackdrop));
    }

    public string Guid { get; }

    public XElement Xml { get; }

    public SKRect ViewBox { get; }

    public Vector2 Pivot { get; }

    public IReadOnlyList<SvgLayer> Layers { get; }

    /// <summary>All shown layers as one sprite.</summary>
    public Sprite Whole => whole.Value;

    public static bool IsLayer(XElement element) => element.Name.LocalName == "g" && element.Attribute("id") != null;

    public ContentException Mistake(XObject where, string what) => new(Guid + ".svg", ((IXmlLineInfo)where).LineNumber, what);

    static bool IsHidden(XElement group) => group.Attribute("data-hidden") != null;

    SvgLayer Layer(XElement group)
    {
        string name = group.Attribute("id")!.Value;
        var pivot = PivotOf(group) ?? Pivot;
        return new(name, pivot, IsHidden(group), group.Attribute("data-tint")?.Value,
            () => Draw($"{Guid}#{name}", [group], pivot, isOpaque: false));
    }

    Sprite Draw(string name, IEnumerable<XElement> groups, Vector2 pivot, bool isOpaque)
    {
        var cut = new XElement(Xml.Name, Xml.Attributes(), Xml.Elements(Xml.Name.Namespace + "defs"), groups);
        cut.SetAttributeValue("width", ViewBox.Width);
        cut.SetAttributeValue("height", ViewBox.Height);
        var picture = new SKSvg().FromSvg(cut.ToString(SaveOptions.DisableFormatting)) ?? throw Mistake(Xml, $"{name} cannot be drawn");
        var sprite = new Sprite(name, picture, SKRect.Create(ViewBox.Size), pivot - new Vector2(ViewBox.Left, ViewBox.Top), isOpaque);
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
