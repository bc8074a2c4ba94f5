using SkiaSharp;

namespace Wuvi.Engine.Drawing;

/// <summary>Paints a picture into memory, without window or graphics card: for photographs, and for tests that look.</summary>
public static class PaperPainter
{
    /// <summary>The view fills the height; a narrower image shows its middle.</summary>
    public static SKImage Paint(Picture picture, int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.White);
        canvas.Translate(width / 2f, height / 2f);
        canvas.Scale(height / Units.View.Y);
        canvas.Translate(-Units.View.X / 2, -Units.View.Y / 2);
        foreach (var stamp in picture.Stamps) Paint(canvas, picture, stamp);
        return surface.Snapshot();
    }

    static void Paint(SKCanvas canvas, Picture picture, in Stamp stamp)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        if (stamp.CutCount > 0)
        {
            var corners = new Vector2[Picture.MostCorners];
            Shape.Box(new Bounds(Vector2.Zero, Units.View)).Outline.CopyTo(corners);
            using var outline = new SKPathBuilder();
            outline.AddPoly(
                [.. corners.Take(picture.Clip(stamp, corners, 4)).Select(corner => new SKPoint(corner.X, corner.Y))], close: true);
            using var path = outline.Detach();
            canvas.ClipPath(path);
        }
        var (m, tint) = (stamp.Place, stamp.Tint);
        canvas.Concat(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));
        using var filter = SKColorFilter.CreateBlendMode((SKColor)new SKColorF(tint.R, tint.G, tint.B, tint.A), SKBlendMode.Modulate);
        using var paint = tint == Tint.White ? null : new SKPaint { ColorFilter = filter };
        canvas.DrawPicture(stamp.Sprite.Picture, paint);
    }
}
