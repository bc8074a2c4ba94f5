namespace Wuvi.Kit.Toys;

/// <summary>A soap bubble: it rises and drifts until a finger or its time bursts it. Nothing can be done with it but that.</summary>
public sealed class IOBubble : IOSimpleTap, IRunsUntilStopped
{
    const float ShortestLife = 10, Bursting = 0.2f, StepShare = 0.1f;

    /// <summary>The most seconds that it lives.</summary>
    public float lifeTime = 16;

    /// <summary>Its y is how high in the world it rises: by itself, to just below the ceiling.</summary>
    public Vector3 newPos = new(0, 4.4f, 0);

    bool hasBurst;

    bool IsBesideRoom =>
        iSystem.Get<Collider>()!.Bounds is var room && MainCollider.Bounds is var box && (box.Right < room.Left || box.Left > room.Right);

    public override void Init()
    {
        isStatic = true;
        base.Init();
        Run(FloatBubbleX());
        Run(AutoDestroyBubble(Stage.RandomBetween(ShortestLife, Math.Max(ShortestLife, lifeTime))));
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (hasBurst) return false;
        Burst();
        TapSound();
        return true;
    }

    /// <summary>For clips' events: without a sound.</summary>
    public void DestroyBubble(float ignored) => Burst();

    public Steps AutoDestroyBubble(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Burst();
    }

    /// <summary>Steadily aside, and ever more slowly up. One that has drifted through a wall is gone.</summary>
    public Steps FloatBubbleX()
    {
        float aside = Stage.RandomBetween(-0.3f, 0.3f), up = Stage.RandomBetween(0.2f, 0.3f);
        while (Position.Y < newPos.Y)
        {
            float step = Math.Min(up, newPos.Y - Position.Y);
            Position += StepShare * new Vector3(aside, step, 0);
            if (IsBesideRoom) Node.Destroy();
            yield return Wait.Frame;
        }
    }

    /// <summary>One that was bursting when the child left does not come back whole.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (currentState != 0) Vanish();
    }

    void IRunsUntilStopped.Stop() => Burst();

    void Burst()
    {
        if (hasBurst) return;
        currentState++;
        UpdateState();
        Vanish();
    }

    /// <summary>It is shown bursting for a moment.</summary>
    void Vanish()
    {
        hasBurst = true;
        iSystem.Invoke(Node.Destroy, Bursting);
    }
}
