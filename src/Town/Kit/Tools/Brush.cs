namespace Wuvi.Kit.Tools;

/// <summary>What a drawing surface reads to put one dab of paint on its picture.</summary>
public sealed class PaintMaterial
{
    /// <summary>From the picture to the dab.</summary>
    public Matrix4x4 TRSMatrix = Matrix4x4.Identity;

    public Tint BrushColor = Tint.White;
    public Sprite? BrushTex;
    public Vector2 SpriteBounds, BrushPosition;
    public float BrushScale, BrushRotation, BrushOpacity;

    /// <summary>It takes paint away instead.</summary>
    public bool UseEraser;
}

/// <summary>The settings of a paint brush, beside the thing that is one. Drawing surfaces ask it for every dab.</summary>
public sealed class Brush : Component
{
    /// <summary>How large a dab is, and how it is turned, in degrees.</summary>
    public float brushScale = 1, brushRotation;

    /// <summary>The shape of a dab.</summary>
    public Sprite brushTexture = null!;

    /// <summary>The colour in which the brush paints.</summary>
    public Tint brushColor = Tint.White;

    /// <summary>How much it covers, from 0 to 1.</summary>
    public float brushOpacity = 1;

    public PaintMaterial paintMaterial { get; } = new();

    public float BrushScale { get => brushScale; set => brushScale = value; }

    public float BrushRotation { get => brushRotation; set => brushRotation = value; }

    public Sprite BrushTexture { get => brushTexture; set => brushTexture = value; }

    public Tint BrushColor { get => brushColor; set => brushColor = value; }

    public float BrushOpacity { get => brushOpacity; set => brushOpacity = value; }

    /// <summary>A dab at that place of a picture of that size. It covers as much as the first finger presses.</summary>
    public void UpdateBrush(Vector2 spriteBounds, Vector2 brushPosition, Matrix4x4 toDab)
    {
        // Screens that do not feel it say 0.
        brushOpacity = Stage.Pointers.Down.FirstOrDefault()?.Pressure is > 0 and var pressure ? pressure : 1;
        (paintMaterial.TRSMatrix, paintMaterial.BrushColor, paintMaterial.BrushTex) = (toDab, brushColor, brushTexture);
        (paintMaterial.SpriteBounds, paintMaterial.BrushPosition) = (spriteBounds, brushPosition);
        (paintMaterial.BrushScale, paintMaterial.BrushRotation, paintMaterial.BrushOpacity) = (brushScale, brushRotation, brushOpacity);
    }

    public void ToggleEraser(bool erases) => paintMaterial.UseEraser = erases;
}
