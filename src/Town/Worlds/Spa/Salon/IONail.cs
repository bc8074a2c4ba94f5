using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Spa.Salon;

/// <summary>A finger nail on the panel. Its picture is white, and takes the colour of the polish.</summary>
public sealed class IONail : IOTapTarget
{
    public Tint Colour
    {
        get => Polish.tint;
        set => Polish.tint = value;
    }

    [field: Own]
    SpriteRenderer Polish => field ??= Get<SpriteRenderer>()!;

    public override void Init()
    {
        base.Init();
        id = ID.NAIL;
    }

    /// <summary>Small hands tap a pot and then a nail: the brush leaves its colour there too.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        if (Node.GetAbove<GamePanel>()?.Content.GetBelow<IOBrush_Nailpaint>() is { IsClean: false } brush) brush.PaintNail(this);
        return true;
    }
}
