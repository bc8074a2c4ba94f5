namespace Wuvi.Worlds.Airport.Heliport;

/// <summary>One star of a field.</summary>
public readonly struct StarsStruct(Node star)
{
    [Own] public readonly Node node = star;
    [Own] public readonly SpriteRenderer sprite = star.GetBelow<SpriteRenderer>()!;
}

/// <summary>Stars that twinkle, now here and now there. They are dark until somebody fades them in.</summary>
public sealed class Stars : Component, IUpdates
{
    const float FadePerSecond = 0.5f;
    const int MostTries = 20;

    /// <summary>A star, with a clip "idle" in which it comes and goes.</summary>
    public Template star = null!;

    /// <summary>How many stars there are.</summary>
    public int maxCount = 1;

    /// <summary>The lower left and the upper right corner of the sky.</summary>
    [Place] public Vector3 minValues, maxValues;

    /// <summary>Where something is painted before the sky, and no star is.</summary>
    public List<Shape> covered = [];

    /// <summary>Seconds until the next star goes to another place.</summary>
    public float timeBetweenSpawn = 0.5f;

    [Own] StarsStruct[] stars = [];
    TimedTask? fading;
    int indexCounter;
    float timeCounter;

    public void Update()
    {
        timeCounter += Stage.TickSeconds;
        if (timeCounter <= timeBetweenSpawn) return;
        timeCounter = 0;
        var next = stars[indexCounter].node;
        next.SetActive(false);
        next.LocalPosition = AnyPlace();
        for (int tries = 0; tries < MostTries && IsCovered(next.LocalPosition.AsVector2()); tries++) next.LocalPosition = AnyPlace();
        next.LocalScale = Vector2.One;
        next.SetActive(true);
        next.Get<Animator>()?.RestartIfItHas("idle");
        indexCounter = (indexCounter + 1) % stars.Length;
    }

    public void FadeInStars() => Fade(_FadeInStars());

    public void FadeOutStars() => Fade(_FadeOutStars());

    public Steps _FadeInStars()
    {
        yield return Wait.Frame;
        for (float alpha = 0; alpha <= 1; alpha += FadePerSecond * Stage.TickSeconds)
        {
            Show(alpha);
            yield return Wait.Frame;
        }
    }

    public Steps _FadeOutStars()
    {
        yield return Wait.Frame;
        for (float alpha = 1; alpha > 0; alpha -= FadePerSecond * Stage.TickSeconds)
        {
            Show(alpha);
            yield return Wait.Frame;
        }
        Show(0);
    }

    protected override void Awake()
    {
        stars = new StarsStruct[Math.Max(1, maxCount)];
        for (int i = 0; i < stars.Length; i++)
        {
            stars[i] = new(star.Instantiate(Node));
            stars[i].node.SetActive(false);
        }
        Show(0);
    }

    Vector3 AnyPlace() => new(Stage.RandomBetween(minValues.X, maxValues.X), Stage.RandomBetween(minValues.Y, maxValues.Y), 0);

    bool IsCovered(Vector2 place)
    {
        foreach (var shape in covered)
            if (shape.Bounds.Contains(place)) return true;
        return false;
    }

    void Fade(Steps steps) => RunAnew(ref fading, steps);

    void Show(float alpha)
    {
        foreach (var each in stars) each.sprite.tint = each.sprite.tint with { A = alpha };
    }
}
