namespace Wuvi.Kit.Plants;

/// <summary>Whatever a grass trimmer cuts.</summary>
public interface IPlantTrim
{
    /// <summary>One tick of cutting. True when nothing is left to cut.</summary>
    bool Trim();
}

/// <summary>
/// A tuft of grass that grows in size under water, and shrinks under the trimmer. What was cut does not grow again at once, however wet it
/// is.
/// </summary>
public class ScaleOnGrow : IEntity, IGrowingField, IPlantTrim
{
    /// <summary>What is left of it: a few blades, so that nobody takes it for dirt.</summary>
    const float SmallestScale = 0.22f;

    /// <summary>As the sum over three directions, as if it had a depth too.</summary>
    const float NearlyThere = 0.01f, Directions = 3, SecondsOfRest = 20;

    /// <summary>How many times as fast it is cut as it grows.</summary>
    public float cutSpeed = 1;

    /// <summary>The part of what it lacks that it gains in a second.</summary>
    float growingSpeed;

    int restsUntil;

    public bool IsFieldReady => false;

    public bool IsPlantReady { get; protected set; }

    protected bool Rests => Stage.Frame < restsUntil;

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
        if (IsPlantReady) return true;
        if (Rests) return false;
        IsPlantReady = SquaredWayTo(1) < NearlyThere;
        GoTo(1, growingSpeed);
        return false;
    }

    public virtual bool Trim()
    {
        Rest();
        if (SquaredWayTo(SmallestScale) < NearlyThere) return true;
        GoTo(SmallestScale, growingSpeed * cutSpeed);
        IsPlantReady = false;
        return false;
    }

    protected void Rest() => restsUntil = Stage.Frame + Stage.TicksIn(SecondsOfRest);

    float SquaredWayTo(float scale) => Directions * (Node.LocalScale.Y - scale) * (Node.LocalScale.Y - scale);

    void GoTo(float scale, float speed) =>
        Node.LocalScale = Vector2.Lerp(Node.LocalScale, new(scale), Math.Clamp(Stage.TickSeconds * speed, 0, 1));
}
