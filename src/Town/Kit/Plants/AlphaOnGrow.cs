namespace Wuvi.Kit.Plants;

/// <summary>
/// A tuft that fades in under water, and out under the trimmer. It is short while it can hardly be seen, so that half of it does not look
/// like a ghost.
/// </summary>
public sealed class AlphaOnGrow : ScaleOnGrow
{
    const float Full = 0.97f, Gone = 0.03f, Shortest = 0.25f, Solid = 4;

    /// <summary>The part of what it lacks that it gains in a second.</summary>
    public float growthSpeed = 0.25f;

    [Own] SpriteRenderer renderer = null!;
    float visible;

    public override void Init()
    {
        id = ID.GROWABLE;
        renderer = Node.GetBelow<SpriteRenderer>()!;
        Show();
    }

    public override bool CultivateGrowable()
    {
        if (IsPlantReady) return true;
        if (Rests) return false;
        IsPlantReady = visible > Full;
        FadeTo(1, growthSpeed);
        return false;
    }

    public override bool Trim()
    {
        Rest();
        if (visible < Gone) return true;
        FadeTo(0, growthSpeed * cutSpeed);
        IsPlantReady = false;
        return false;
    }

    void FadeTo(float goal, float speed)
    {
        visible = float.Lerp(visible, goal, Math.Clamp(Stage.TickSeconds * speed, 0, 1));
        Show();
    }

    void Show()
    {
        renderer.tint = Tint.White.Faded(visible < Gone ? 0 : Math.Min(1, Solid * visible));
        renderer.Node.LocalScale = new(1, float.Lerp(Shortest, 1, visible));
    }
}
