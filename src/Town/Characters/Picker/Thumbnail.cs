namespace Wuvi.Characters.Picker;

/// <summary>A small figure in a clip's clearest moment, as large as fits around this node.</summary>
public sealed class Thumbnail : Component
{
    /// <summary>Who poses; its node hangs under a node that is moved and scaled to fit.</summary>
    [Own] public Figure figure = null!;

    /// <summary>The room that it has.</summary>
    [Size] public Vector2 size;

    public FigureClip? Clip { get; private set; }

    public void Show(FigureClip clip)
    {
        Clip = clip;
        var easel = figure.Node.Parent!;
        figure.Strike(clip.Name, clip.Thumb);
        Matrix3x2.Invert(easel.World, out var toEasel);
        if (SpriteRenderer.InkBelow(easel)?.Transformed(toEasel) is not { } ink) return;
        float scale = Math.Min(size.X / ink.Size.X, size.Y / ink.Size.Y);
        (easel.LocalScale, easel.LocalPosition) = (new(scale), new(-ink.Centre * scale, 0));
    }

    protected override void Awake() => Node.IsGroup = true;
}
