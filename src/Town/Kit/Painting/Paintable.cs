namespace Wuvi.Kit.Painting;

/// <summary>A sheet that takes paint, beside the renderer that shows it.</summary>
public sealed class Paintable : Component
{
    /// <summary>How fine the paint is: so many pixels to 100 drawing units.</summary>
    const float Resolution = 72;

    /// <summary>An outline that is seen over all paint; drawn in the same space as the sheet.</summary>
    public Sprite? borderTexture;

    Link<IODrawingBoard> spritePaint;
    (int Version, string? Png) written = (-1, null);

    [field: Own]
    public SpriteRenderer PaintableRenderer => field ??= Get<SpriteRenderer>()!;

    public Sprite PaintableSprite => PaintableRenderer.sprite!;

    /// <summary>All the paint that is on it.</summary>
    public PixelSheet bufferTex { get; private set; } = null!;

    /// <summary>The paint as it is saved; none on a clean sheet.</summary>
    public string? Saved
    {
        get
        {
            if (written.Version != bufferTex.Version)
                written = (bufferTex.Version, bufferTex.IsBlank ? null : Convert.ToBase64String(bufferTex.ToPng()));
            return written.Png;
        }
        set
        {
            byte[] bytes = new byte[value?.Length ?? 0];
            if (Convert.TryFromBase64String(value ?? "", bytes, out int length) && length > 0) bufferTex.Read(bytes[..length]);
        }
    }

    public void Setup(IODrawingBoard board)
    {
        spritePaint = board;
        CreateBufferTexture();
        SetupMaterial();
    }

    /// <summary>It has no paint on it at first.</summary>
    public void CreateBufferTexture() => bufferTex = new($"{Name} painted", PaintableSprite.Bounds, Resolution);

    /// <summary>The sheet, its paint, and the outline lie one over the other.</summary>
    public void SetupMaterial()
    {
        Lay(bufferTex.Sprite, 1);
        if (borderTexture != null) Lay(borderTexture, 2);
    }

    /// <summary>Puts the dab onto it for which the brush is ready.</summary>
    public void UpdateSprite()
    {
        if (spritePaint.Value?.brush.paintMaterial is not { BrushTex: { } dab } paint) return;
        var place = Matrix3x2.CreateScale(paint.BrushScale) * Matrix3x2.CreateRotation(float.DegreesToRadians(paint.BrushRotation))
            * Matrix3x2.CreateTranslation(paint.BrushPosition);
        bufferTex.Stamp(dab, place, paint.BrushColor.Faded(paint.BrushOpacity), paint.UseEraser);
    }

    void Lay(Sprite sprite, int order)
    {
        var layer = Node.Add<SpriteRenderer>();
        (layer.sprite, layer.order, layer.mask) = (sprite, PaintableRenderer.order + order, PaintableRenderer.mask);
    }
}
