namespace Wuvi.Kit.Gadgets;

/// <summary>A light that others make blink, such as the glow of a warning lamp. No finger and no drop finds it.</summary>
public sealed class IOSprite : IObject, IStartsAnew
{
    const float FirstAlpha = 0.6f, AlphaStep = 0.1f, StepSeconds = 0.2f;

    [field: Own]
    public SpriteRenderer sprite => field ??= Node.GetBelow<SpriteRenderer>()!;

    public override void Init()
    {
        (id, isStatic) = (ID.SPRITE, true);
        ToggleAllColliders(false);
    }

    /// <summary>Takes that colour, and dims and brightens until whoever has started this task stops it.</summary>
    public Steps Light_Blinking(Tint colour)
    {
        var modifiedcolor = colour with { A = FirstAlpha };
        while (true)
        {
            while (modifiedcolor.A >= 0.4f) yield return Show(-AlphaStep);
            while (modifiedcolor.A <= 0.9f) yield return Show(AlphaStep);
            yield return Wait.Frame;
        }

        Wait Show(float step)
        {
            sprite.tint = modifiedcolor = modifiedcolor with { A = modifiedcolor.A + step };
            return Wait.Seconds(StepSeconds);
        }
    }
}
