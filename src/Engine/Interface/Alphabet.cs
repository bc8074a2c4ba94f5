/*
 * Turns a JSON description of letters into spacing and pictures. The constructor reads all glyphs
 * and kerning once; after that, layouts ask Advance how far each letter moves the pen, and labels
 * ask SpriteOf for its picture. Draw records a picture when its letter, size and weight are first
 * wanted, and it is then kept. Spacing and drawing both go through GlyphOf, so they agree on what
 * stands in for a letter that has no glyph.
 */
using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using SkiaSharp;

namespace Wuvi.Engine.Interface;

/// <summary>Letters drawn as centre lines and stroked with a round pen. Measures are in ems.</summary>
public sealed class Alphabet
{
    /// <summary>
    /// ThinnerBy is in the font's own units, like the strokes it is taken from; WidthPerStroke is a
    /// plain factor.
    /// </summary>
    const float ThinnerBy = 24, WidthPerStroke = 0.7f;

    readonly Dictionary<char, Glyph> glyphs;
    readonly Dictionary<(char, char), float> kerning;
    readonly ConcurrentDictionary<(char, int, bool), Sprite> sprites = new();
    readonly float unitsPerEm, regular, thick;

    /// <summary>
    /// Like names the letter whose kerning this one shares; without an entry it is the letter
    /// itself.
    /// </summary>
    sealed record Glyph(float Advance, string Line, string Thin, bool IsFilled, char Like);

    public Alphabet(string json)
    {
        var root = JsonNode.Parse(json)!;
        unitsPerEm = (float)root["unitsPerEm"]!;
        (regular, thick) = ((float)root["stroke"]!["regular"]!, (float)root["stroke"]!["bold"]!);
        (CapHeight, LineHeight) = ((float)root["capHeight"]! / unitsPerEm, (float)root["lineHeight"]! / unitsPerEm);
        kerning = root["kerning"]!.AsObject().ToDictionary(pair => (pair.Key[0], pair.Key[1]), pair => (float)pair.Value!);
        glyphs = root["glyphs"]!.AsObject().ToDictionary(entry => entry.Key[0], entry => new Glyph(
            (float)entry.Value!["advance"]!, (string)entry.Value["d"]!, (string?)entry.Value["thin"] ?? "",
            (bool?)entry.Value["fill"] ?? false, ((string?)entry.Value["like"] ?? entry.Key)[0]));
    }

    public float CapHeight { get; }

    public float LineHeight { get; }

    /// <summary>Whether the letter is drawn; a question mark stands in for any other.</summary>
    public bool Has(char letter) => glyphs.ContainsKey(letter) || char.IsWhiteSpace(letter);

    /// <summary>How far the pen moves from one letter of a line to the next.</summary>
    public float Advance(ReadOnlySpan<char> line, int index, bool bold)
    {
        var glyph = GlyphOf(line[index]);
        float kern = 0;
        // An exact pair wins, even one of 0; only if it is missing does the pair of Like letters
        // count. The last letter of a line has no kerning.
        if (index + 1 < line.Length && !kerning.TryGetValue((line[index], line[index + 1]), out kern))
            kern = kerning.GetValueOrDefault((glyph.Like, GlyphOf(line[index + 1]).Like));
        // Bold widens the step by 0.7 of the extra stroke: a pen 40 units thicker adds 28.
        return (glyph.Advance + kern + (bold ? thick - regular : 0) * WidthPerStroke) / unitsPerEm;
    }

    /// <summary>The letter in white, its pivot where the pen starts on the baseline; none for a space.</summary>
    public Sprite? SpriteOf(char letter, int size, bool bold) => GlyphOf(letter) is { Line: "", Thin: "" }
        ? null
        : sprites.GetOrAdd((letter, size, bold), static (key, self) => self.Draw(key.Item1, key.Item2, key.Item3), this);

    /// <summary>
    /// The JSON must hold glyphs for the space and the question mark, or this lookup throws.
    /// </summary>
    Glyph GlyphOf(char letter) => glyphs.GetValueOrDefault(letter) ?? glyphs[char.IsWhiteSpace(letter) ? ' ' : '?'];

    /// <summary>
    /// Y points down from the baseline: at size 48 the bounds run from -24 to 96 across and from
    /// -72 to 24 down.
    /// </summary>
    Sprite Draw(char letter, int size, bool bold) =>
        Sprite.Record($"letter {letter}", new SKRect(-size / 2, -size * 3 / 2, size * 2, size / 2), Vector2.Zero, canvas =>
        {
            var glyph = GlyphOf(letter);
            // From here on, paths and pen widths are in the font's units.
            canvas.Scale(size / unitsPerEm);
            if (glyph.Line != "") Stroke(canvas, glyph.Line, bold ? thick : regular, glyph.IsFilled);
            if (glyph.Thin != "") Stroke(canvas, glyph.Thin, (bold ? thick : regular) - ThinnerBy, isFilled: false);
        });

    static void Stroke(SKCanvas canvas, string line, float width, bool isFilled)
    {
        using var path = SKPath.ParseSvgPathData(line);
        using var pen = new SKPaint
        {
            Color = SKColors.White,
            IsAntialias = true,
            Style = isFilled ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, pen);
    }
}
