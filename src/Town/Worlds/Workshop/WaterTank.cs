namespace Wuvi.Worlds.Workshop;

/// <summary>Shows fill level, water line and touch sensor: the water rises and falls, colours what stands in it, and splashes.</summary>
public sealed class WaterTank : Component, ILateUpdates, IStartsAnew
{
    const int Drops = 8;

    /// <summary>The water, which rises and falls.</summary>
    [Own] public SpriteRenderer water = null!;

    /// <summary>What things stand on.</summary>
    [Own] public IEGroundSurface bottom = null!;

    /// <summary>What notices things that come.</summary>
    [Own] public TouchSensor sensor = null!;

    /// <summary>The drops of a splash.</summary>
    [Own] public Particles splash = null!;

    float Level => water.Bounds.Bottom + water.Bounds.Size.Y * water.fill;

    public void LateUpdate()
    {
        water.fill = 0.55f + 0.25f * (float)Math.Sin(Stage.Time * 0.8);
        SetWaterLine(bottom.Node, Level);
    }

    protected override void Awake()
    {
        bottom.OnCharacterRemoved += thing => SetWaterLine(thing.Node, null);
        sensor.BeganToTouch += other =>
        {
            if (other.Get<IObject>() is not { IsStatic: false }) return;
            bottom.PlaySound("water splash");
            for (int drop = 0; drop < Drops; drop++) splash.Emit(new(other.Bounds.Centre.X, Level));
        };
    }

    static void SetWaterLine(Node node, float? level)
    {
        node.Get<SpriteRenderer>()?.WaterLine = level;
        for (int i = 0; i < node.Children.Count; i++) SetWaterLine(node.Children[i], level);
    }
}
