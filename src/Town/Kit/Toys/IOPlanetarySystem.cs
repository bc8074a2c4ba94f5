namespace Wuvi.Kit.Toys;

/// <summary>A window into space. Switched on, its planets drift by before the stars; which way, every switching may change.</summary>
public sealed class IOPlanetarySystem : IOSimpleTap
{
    const float ChanceToTurn = 0.75f, ScrollPerSecond = -0.05f;

    /// <summary>The planets that drift by.</summary>
    [Own] public List<PlanetMovement> planets = [];

    /// <summary>The sky, two displays wide and the same in both halves.</summary>
    [Own] public SpriteRenderer spaceBg = null!;

    /// <summary>The display, within which the planets drift.</summary>
    [Own] public Collider boxCollider = null!;

    bool movePlanets;
    int dir = 1;
    float bgScroll;

    public override void Init()
    {
        foreach (var planet in planets) planet.SetUpBoundary(boxCollider.Bounds);
        base.Init();
    }

    protected override void ShowState()
    {
        base.ShowState();
        movePlanets = currentState == 1;
        if (Stage.Random.NextSingle() < ChanceToTurn) dir = -dir;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!movePlanets) return;
        foreach (var planet in planets) planet.MovePlanet(new(dir, 0, 0));
        bgScroll += Stage.TickSeconds * dir * ScrollPerSecond;
        // It goes the way of the planets, more slowly, and a whole display farther it looks the same.
        spaceBg.Node.Flourish.Move.X = -(bgScroll - MathF.Floor(bgScroll)) * boxCollider.Bounds.Size.X;
    }
}
