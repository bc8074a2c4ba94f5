/*
 * Turns the stamps of a finished picture into an image, in list order, so that later ones cover
 * earlier ones. The public Paint sets up the canvas in units of the view and builds the light once
 * for all stamps; the private one then clips, places, tints and lights a single sprite.
 */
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
        // Canvas steps act on a point in reverse order: the view's middle goes to the origin, is
        // scaled, then lands in the middle of the image.
        canvas.Translate(width / 2f, height / 2f);
        canvas.Scale(height / Units.View.Y);
        canvas.Translate(-Units.View.X / 2, -Units.View.Y / 2);
        using var light = picture.Light.IsFull ? null : Light(picture.Light);
        foreach (var stamp in picture.Stamps) Paint(canvas, picture, stamp, light);
        return surface.Snapshot();
    }

    /// <summary>Multiplies what is painted with it by the light at each place of the view.</summary>
    static SKPaint Light(LightMap map)
    {
        SKColor[] colours = new SKColor[map.Points.Length];
        for (int i = 0; i < colours.Length; i++) colours[i] = (SKColor)new SKColorF(map.Points[i].X, map.Points[i].Y, map.Points[i].Z);
        using var points = new SKBitmap(LightMap.Columns, LightMap.Rows) { Pixels = colours };
        using var image = SKImage.FromBitmap(points);
        // A pixel's colour sits at its centre, half a pixel in. The shift puts it back on its
        // point: for pixel 3, 3.5 * 64 - 32 = 192 = 3 * 64.
        var toView = SKMatrix.CreateScaleTranslation(LightMap.Step, LightMap.Step, -LightMap.Step / 2f, -LightMap.Step / 2f);
        using var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new(SKFilterMode.Linear), toView);
        return new SKPaint { Shader = shader, BlendMode = SKBlendMode.Modulate };
    }

    static void Paint(SKCanvas canvas, Picture picture, in Stamp stamp, SKPaint? light)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        if (stamp.CutCount > 0)
        {
            // Clip writes its result back here, and cutting can add corners to the four of the
            // view.
            var corners = new Vector2[Picture.MostCorners];
            Shape.Box(new Bounds(Vector2.Zero, Units.View)).Outline.CopyTo(corners);
            using var outline = new SKPathBuilder();
            var visible = corners.Take(picture.Clip(stamp, corners, 4));
            outline.AddPoly([.. visible.Select(corner => new SKPoint(corner.X, corner.Y))], close: true);
            using var path = outline.Detach();
            canvas.ClipPath(path);
        }
        var (m, tint) = (stamp.Place, stamp.Tint);
        // On a layer of its own the light multiplies only this sprite, not what is already painted
        // beneath.
        if (stamp.IsLit) canvas.SaveLayer();
        canvas.Save();
        // SKMatrix takes its values row by row for column vectors, so M21 comes before M12.
        canvas.Concat(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));
        using var filter = SKColorFilter.CreateBlendMode((SKColor)new SKColorF(tint.R, tint.G, tint.B, tint.A), SKBlendMode.Modulate);
        using var paint = tint == Tint.White ? null : new SKPaint { ColorFilter = filter };
        stamp.Sprite.PaintOn(canvas, paint);
        canvas.Restore();
        // Drawn after the sprite's matrix is undone, because the light is laid out in the view.
        if (stamp.IsLit) canvas.DrawPaint(light);
    }
}
