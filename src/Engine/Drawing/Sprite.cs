using System.Collections.Concurrent;
using SkiaSharp;

namespace Wuvi.Engine.Drawing;

/// <summary>A picture that a node can show. It stays lines and fills until a screen draws it at its own scale.</summary>
public sealed class Sprite
{
    const int FootHeight = 14, ShapePoints = 96;
    const float Outline = 5;

    /// <summary>Up to how opaque a pane is, out of 255, that shows what is behind it.</summary>
    const byte Glass = 110;

    /// <summary>From how opaque a picture is no mere light.</summary>
    const byte Solid = 240;

    static readonly SKPicture nothing = Blank();

    readonly Matrix3x2 toNode;
    readonly Vector2 pivot;
    ConcurrentDictionary<Sprite, Sprite>? patterned, painted;
    ConcurrentDictionary<Tint, Sprite>? dyed;
    ConcurrentDictionary<float, Sprite>? blurred;
    Sprite? undyed;
    bool[,]? shape;
    bool? isLight;

    /// <param name="canvas">What may be drawn on; the sprite is trimmed to the ink inside it.</param>
    /// <param name="pivot">The point of the picture that lies on the node.</param>
    /// <param name="isOpaque">Fills the whole canvas, as a backdrop does.</param>
    public Sprite(string name, SKPicture picture, SKRect canvas, Vector2 pivot, bool isOpaque = false)
    {
        (Name, Picture, IsOpaque, this.pivot) = (name, picture, isOpaque, pivot);
        (Ink, var foot) = isOpaque ? (canvas, canvas) : Measure(picture, canvas);
        toNode = FromPicture(pivot);
        Bounds = BoundsOf(Ink);
        Foot = BoundsOf(foot);
    }

    /// <summary>Shows pixels that change, in place of a picture.</summary>
    internal Sprite(PixelSheet sheet, string name, SKRect ink, Vector2 pivot)
    {
        (Sheet, Name, Ink, this.pivot) = (sheet, name, ink, pivot);
        toNode = FromPicture(pivot);
        Bounds = Foot = BoundsOf(ink);
        Picture = nothing;
    }

    /// <summary>Of a drawing's sprite it is the GUID.</summary>
    public string Name { get; private set; }

    /// <summary>Its own colour, by which it is multiplied besides any tint.</summary>
    public Tint Dye { get; private set; } = Tint.White;

    /// <summary>Whose colour it is drawn to take: see <see cref="SvgLayer.TintedAs"/>.</summary>
    public string? TintedAs { get; internal set; }

    public bool IsOpaque { get; }

    /// <summary>The ink, in the space of the node that shows it.</summary>
    public Bounds Bounds { get; }

    /// <summary>The lowest strip of the ink: what the thing stands on.</summary>
    public Bounds Foot { get; }

    /// <summary>The part of the ink that a <see cref="PanelRenderer"/> stretches; what lies around it keeps its thickness.</summary>
    public Bounds? Middle { get; internal set; }

    /// <summary>While a sprite is shown, the library must not forget its drawing and make a second one.</summary>
    internal SvgDrawing? Drawing { get; set; }

    /// <summary>The sprite whose pixels it shares: itself, unless it is dyed.</summary>
    public Sprite Undyed => undyed ?? this;

    internal SKPicture Picture { get; }

    /// <summary>What it shows in place of its picture.</summary>
    internal PixelSheet? Sheet { get; }

    /// <summary>The ink, in the picture's own units.</summary>
    internal SKRect Ink { get; }

    internal ref readonly Matrix3x2 ToNode => ref toNode;

    /// <summary>A sprite of pixels, such as a photo, with its pivot in the middle.</summary>
    public static Sprite FromImage(string name, SKImage image, float pixelsPerWorldUnit)
    {
        float scale = Units.PerWorldUnit / pixelsPerWorldUnit;
        var area = SKRect.Create(image.Width * scale, image.Height * scale);
        return Record(name, area, new(area.MidX, area.MidY), canvas =>
            canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear)));
    }

    /// <summary>All that a template shows at rest as one sprite, which stays sharp however much it is magnified.</summary>
    public static Sprite Portrait(Node template, float magnified)
    {
        var toPicture = Matrix3x2.CreateScale(new Vector2(1, -1) * Units.PerWorldUnit * magnified);
        var ink = (SpriteRenderer.InkBelow(template) ?? default).Transformed(toPicture);
        return Record(template.Name, new(ink.Min.X - 1, ink.Min.Y - 1, ink.Max.X + 1, ink.Max.Y + 1), default, canvas =>
        {
            foreach (var part in SpriteRenderer.ShownBelow(template).OrderByDescending(part => part.Node.Position.Z))
            {
                var m = part.sprite!.toNode * part.Node.World * toPicture;
                canvas.DrawPicture(part.sprite.Picture, new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));
            }
        });
    }

    public static Sprite Record(string name, SKRect area, Vector2 pivot, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(area));
        return new Sprite(name, recorder.EndRecording(), area, pivot);
    }

    /// <summary>This picture in a colour of its own. It takes no memory for pixels, and is made only once.</summary>
    public Sprite Dyed(Tint colour) => (dyed ??= new()).GetOrAdd(colour, static (colour, plain) =>
    {
        var copy = (Sprite)plain.MemberwiseClone();
        (copy.Name, copy.Dye, copy.undyed) = ($"{plain.Name}@{colour.ToHex()}", colour, plain.Undyed);
        (copy.patterned, copy.painted, copy.dyed, copy.blurred) = (null, null, null, null);
        return copy;
    }, this);

    /// <summary>Itself multiplied by a repeated tile, so that its lines and shades stay. It is made only once.</summary>
    public Sprite With(Sprite tile) => (patterned ??= new()).GetOrAdd(tile, static (tile, plain) => plain.Multiplied(tile), this);

    /// <summary>As much of it as lies inside the outline of a drawing of the same space. It is made only once.</summary>
    public Sprite Within(Sprite ground) => undyed != null
        ? undyed.Within(ground).Dyed(Dye)
        : (painted ??= new()).GetOrAdd(ground, static (ground, plain) => plain.CutTo(ground), this);

    /// <summary>This picture with edges as soft as <paramref name="width"/>, in drawing units. It is made only once.</summary>
    public Sprite Blurred(float width) => (blurred ??= new()).GetOrAdd(width, static (width, sharp) => sharp.OutOfFocus(width), this);

    public override string ToString() => Name;

    /// <summary>A glow or a beam: nowhere does it hide what is behind it.</summary>
    public bool IsLight => isLight ??= Sheet == null && !ShapeOf(Solid).Cast<bool>().Contains(true);

    /// <summary>Something is drawn there that hides what is behind it, in the space of the node that shows it.</summary>
    public bool HasInkAt(Vector2 point)
    {
        if (!Bounds.Contains(point) || !Matrix3x2.Invert(toNode, out var toPicture)) return false;
        var spot = Vector2.Transform(point, toPicture);
        // What is painted on changes.
        var inked = Sheet == null ? shape ??= ShapeOf() : ShapeOf();
        var place = (spot - new Vector2(Ink.Left, Ink.Top)) / new Vector2(Ink.Width, Ink.Height);
        return inked[Math.Clamp((int)(place.X * ShapePoints), 0, ShapePoints - 1),
            Math.Clamp((int)(place.Y * ShapePoints), 0, ShapePoints - 1)];
    }

    /// <summary>Where there is ink, and not only glass, on a coarse grid. It is asked at many points whenever a thing is let go.</summary>
    bool[,] ShapeOf(byte least = Glass)
    {
        using var bitmap = new SKBitmap(ShapePoints, ShapePoints, SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(ShapePoints / Ink.Width, ShapePoints / Ink.Height);
        canvas.Translate(-Ink.Left, -Ink.Top);
        PaintOn(canvas, null);
        var grid = new bool[ShapePoints, ShapePoints];
        var pixels = bitmap.GetPixelSpan();
        for (int x = 0; x < ShapePoints; x++)
            for (int y = 0; y < ShapePoints; y++) grid[x, y] = pixels[y * bitmap.RowBytes + x] > least;
        return grid;
    }

    internal void PaintOn(SKCanvas canvas, SKPaint? paint)
    {
        if (Sheet == null)
        {
            canvas.DrawPicture(Picture, paint);
            return;
        }
        using var pixels = Sheet.Snapshot();
        canvas.DrawImage(pixels, Sheet.Area, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    internal Bounds BoundsOf(SKRect area) => new Bounds(new(area.Left, area.Top), new(area.Right, area.Bottom)).Transformed(toNode);

    static Matrix3x2 FromPicture(Vector2 pivot) =>
        Matrix3x2.CreateTranslation(-pivot) * Matrix3x2.CreateScale(1 / Units.PerWorldUnit, -1 / Units.PerWorldUnit);

    static SKPicture Blank()
    {
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(SKRect.Create(1, 1));
        return recorder.EndRecording();
    }

    Sprite Multiplied(Sprite tile) => Record($"{Name} with {tile.Name}", Ink, pivot, canvas =>
    {
        using var shader = tile.Picture.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, tile.Ink);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Modulate };
        canvas.SaveLayer();
        canvas.DrawPicture(Picture);
        canvas.DrawPaint(paint);
        canvas.Restore();
    });

    Sprite OutOfFocus(float width)
    {
        var area = Ink;
        area.Inflate(3 * width, 3 * width);
        return Record($"{Name} blurred by {width}", area, pivot, canvas =>
        {
            using var soft = SKImageFilter.CreateBlur(width, width);
            using var paint = new SKPaint { ImageFilter = soft };
            canvas.SaveLayer(paint);
            canvas.DrawPicture(Picture);
            canvas.Restore();
        });
    }

    Sprite CutTo(Sprite ground) => Record($"{Name} on {ground.Name}", Ink, pivot, canvas =>
    {
        using var inside = SKImageFilter.CreateErode(Outline, Outline);
        using var paint = new SKPaint { ImageFilter = inside, BlendMode = SKBlendMode.DstIn };
        canvas.SaveLayer();
        canvas.DrawPicture(Picture);
        canvas.SaveLayer(paint);
        canvas.Translate(pivot.X - ground.pivot.X, pivot.Y - ground.pivot.Y);
        canvas.DrawPicture(ground.Picture);
        canvas.Restore();
        canvas.Restore();
    });

    static (SKRect Ink, SKRect Foot) Measure(SKPicture picture, SKRect area)
    {
        using var bitmap =
            new SKBitmap((int)MathF.Ceiling(area.Width), (int)MathF.Ceiling(area.Height), SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(-area.Left, -area.Top);
        canvas.DrawPicture(picture);
        var ink = InkOfRows(0, bitmap.Height);
        var foot = InkOfRows(Math.Max(0, (int)ink.Bottom - FootHeight), (int)ink.Bottom);
        ink.Offset(area.Location);
        foot.Offset(area.Location);
        return (ink, foot);

        SKRect InkOfRows(int first, int end)
        {
            SKRect? found = null;
            for (int y = first; y < end; y++)
            {
                var row = bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes, bitmap.Width);
                if (row.IndexOfAnyExcept((byte)0) is not (>= 0 and var left)) continue;
                var line = new SKRect(left, y, row.LastIndexOfAnyExcept((byte)0) + 1, y + 1);
                found = found is { } above ? SKRect.Union(above, line) : line;
            }
            return found ?? SKRect.Empty;
        }
    }
}
