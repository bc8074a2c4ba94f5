/*
 * Reads the XML of each drawing and gathers all breaches of the conventions, so one run tells them
 * all. MistakesOf does the work for both tests: one gives it the drawings of a package, the other
 * small drawings that each break a rule. It looks at structure, names and links first and at the
 * measured edges of the layers last.
 */
using System.Xml.Linq;

namespace Wuvi.Tests.Content;

/// <summary>The conventions of docs/drawing.md.</summary>
public class DrawingCheck
{
    /// <summary>
    /// Matched against the local names of elements and attributes alike, so style is caught both as
    /// a tag and as an attribute.
    /// </summary>
    static readonly string[] Forbidden =
        ["filter", "mask", "style", "class", "text", "image", "script", "foreignObject", "pattern", "animate", "symbol", "marker"];

    [SideBySide]
    [MemberData(nameof(EveryPackage.Packages), MemberType = typeof(EveryPackage))]
    public void Every_drawing_keeps_the_conventions(string package)
    {
        var content = Playtime.SharedContent;
        var mistakes = content.Files.All(AssetKind.Drawing).Where(asset => asset.Package == package)
            .SelectMany(asset => MistakesOf(content.FindDrawing(asset.Guid)!)).ToList();
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    /// <summary>
    /// Each element lands on the second line of its drawing, hence the 2 in the expected start. The
    /// last circle, centred at 0 with radius 9, reaches to -9 and so crosses the left edge.
    /// </summary>
    [Theory]
    [InlineData("""<rect width="5" height="5"/>""", "outside a layer")]
    [InlineData("""<g id="a"><text>a</text></g>""", "text is not allowed")]
    [InlineData("""<g id="a"><use href="#b"/></g>""", "does not point into")]
    [InlineData("""<g id="a"/><g id="a"/>""", "twice")]
    [InlineData("""<g id="a"><circle cx="0" cy="25" r="9"/></g>""", "cut off")]
    public void A_break_of_them_is_told_with_its_line(string element, string told) => Assert.Contains(
        MistakesOf(new SvgDrawing("test/a", () => $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 50 50\">\n{element}</svg>")),
        mistake => mistake.StartsWith("test/a.svg:2: ") && mistake.Contains(told));

    static IEnumerable<string> MistakesOf(SvgDrawing drawing)
    {
        string Told(XObject where, string what) => drawing.Mistake(where, what).Message;
        var (root, layers) = (drawing.Xml, drawing.Xml.Elements().Where(SvgDrawing.IsLayer).ToList());
        var defs = root.Elements(root.Name.Namespace + "defs").ToList();
        var shared = defs.Descendants().Select(element => element.Attribute("id")?.Value).ToHashSet();

        foreach (var stray in root.Elements().Except(layers).Except(defs))
            yield return Told(stray, $"<{stray.Name.LocalName}> is outside a layer");
        foreach (var twins in layers.GroupBy(layer => layer.Attribute("id")!.Value).Where(same => same.Count() > 1))
            yield return Told(twins.Last(), $"the layer \"{twins.Key}\" is there twice");
        foreach (var element in root.DescendantsAndSelf())
        {
            foreach (string name in element.Attributes().Select(attribute => attribute.Name).Append(element.Name)
                .Select(name => name.LocalName).Intersect(Forbidden))
                yield return Told(element, $"{name} is not allowed");
            // Both ways of linking are reduced to the bare id before the lookup: "#b" and
            // "url(#b)" become "b".
            foreach (var link in element.Attributes()
                .Where(attribute => attribute.Name.LocalName == "href" || attribute.Value.StartsWith("url(#")))
                if (!shared.Contains(link.Value.Replace("url(", "").Trim('#', ')')))
                    yield return Told(link, $"{link.Value} does not point into the root's <defs>");
        }
        // Stands after the other checks, so data-bleed lifts only the one for the edges.
        if (root.Attribute("data-bleed") != null) yield break;
        // Pairs by position, so drawing.Layers must keep the order of the layers in the XML.
        foreach (var (layer, element) in drawing.Layers.Zip(layers))
        {
            var ink = layer.Sprite.Bounds;
            // Turns sprite bounds into drawing units, 100 to one: a pivot at 20 and ink from -0.15
            // give a left edge of 5. The top is subtracted because y grows downwards in a drawing.
            var (left, right, top) = (layer.Pivot.X + ink.Left * 100, layer.Pivot.X + ink.Right * 100, layer.Pivot.Y - ink.Top * 100);
            // In a viewBox from 0 to 50, ink must stay between 0.5 and 49.5 across and begin at
            // 0.5 or lower down; the bottom edge is free.
            if (left < drawing.ViewBox.Left + 0.5f || right > drawing.ViewBox.Right - 0.5f || top < drawing.ViewBox.Top + 0.5f)
                yield return Told(element, $"\"{layer.Name}\" is cut off at the edge of the viewBox");
        }
    }
}
