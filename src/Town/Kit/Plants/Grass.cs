namespace Wuvi.Kit.Plants;

/// <summary>Whatever a grass trimmer cuts.</summary>
public interface IPlantTrim
{
    /// <summary>One tick of cutting. True when nothing is left to cut.</summary>
    bool Trim();
}

/// <summary>A tuft of grass that grows in size under water, and shrinks under the trimmer.</summary>
public class ScaleOnGrow : IEntity, IGrowingField, IPlantTrim
{
    /// <summary>As the sum over three directions, as if it had a depth too.</summary>
    const float SmallestScale = 0.015f, NearlyThere = 0.01f, Directions = 3;

    /// <summary>The part of what it lacks that it gains in a second.</summary>
    float growingSpeed;

    bool isGrown;

    public bool IsFieldReady => false;

    public virtual bool IsPlantReady => isGrown;

    public override void Init()
    {
        id = ID.GROWABLE;
        growingSpeed = Stage.RandomBetween(0.3f, 0.45f);
        Node.LocalScale = new(SmallestScale);
    }

    public bool PrepareField() => true;

    public void ResetField() { }

    public virtual bool CultivateGrowable()
    {
        if (isGrown) return true;
        isGrown = SquaredWayTo(1) < NearlyThere;
        GoTo(1);
        return false;
    }

    public virtual bool Trim()
    {
        if (SquaredWayTo(0) < NearlyThere) return true;
        GoTo(SmallestScale);
        isGrown = false;
        return false;
    }

    float SquaredWayTo(float scale) => Directions * (Node.LocalScale.Y - scale) * (Node.LocalScale.Y - scale);

    void GoTo(float scale) =>
        Node.LocalScale = Vector2.Lerp(Node.LocalScale, new(scale), Math.Clamp(Stage.TickSeconds * growingSpeed, 0, 1));
}

/// <summary>A tuft that fades in under water, and out under the trimmer.</summary>
public sealed class AlphaOnGrow : ScaleOnGrow
{
    const float Full = 0.97f, Gone = 0.03f;

    /// <summary>The part of what it lacks that it gains in a second.</summary>
    public float growthSpeed = 0.25f;

    [Own] SpriteRenderer renderer = null!;
    bool isGrown;

    public override bool IsPlantReady => isGrown;

    public override void Init()
    {
        id = ID.GROWABLE;
        renderer = Node.GetBelow<SpriteRenderer>()!;
        renderer.tint = default;
    }

    public override bool CultivateGrowable()
    {
        if (isGrown) return true;
        isGrown = renderer.tint.A > Full;
        FadeTo(Tint.White);
        return false;
    }

    public override bool Trim()
    {
        if (renderer.tint.A < Gone) return true;
        FadeTo(default);
        isGrown = false;
        return false;
    }

    void FadeTo(Tint colour) => renderer.tint = Tint.Lerp(renderer.tint, colour, Math.Clamp(Stage.TickSeconds * growthSpeed, 0, 1));
}
