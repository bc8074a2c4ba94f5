namespace Wuvi.Kit.Plants;

/// <summary>A hedge in the shape of an animal. Shears cut it into another.</summary>
public sealed class IOGrassSculpture : IObject
{
    const float SecondsOfCutting = 2, ShrinkRate = 2.5f, GrowRate = 2;

    /// <summary>The shapes that it can take. An empty one leaves it as it is.</summary>
    public List<Sprite?> grassSprites = [];

    /// <summary>Shows the hedge's present shape.</summary>
    [Own] public SpriteRenderer sprite = null!;

    public override void Init() => id = ID.GRASS_SCULPTURE;

    public void ChangeSprite() => Run(Change());

    [Saved("shape")]
    int ShapeNumber
    {
        get => grassSprites.IndexOf(sprite.sprite);
        set
        {
            if (grassSprites.ElementAtOrDefault(value) is { } shape) Show(shape);
        }
    }

    Steps Change()
    {
        yield return Wait.Seconds(SecondsOfCutting);
        yield return Wait.For(Tween(ShrinkRate * Stage.TickSeconds, progress => sprite.Node.LocalScale = new(1 - progress)));
        var shape = grassSprites[Stage.Random.Next(grassSprites.Count)];
        if (shape != null) sprite.sprite = shape;
        yield return Wait.For(Tween(GrowRate * Stage.TickSeconds, progress => sprite.Node.LocalScale = new(progress)));
        Show(sprite.sprite!);
        // It settles on what lies below its new size.
        if (!IsSelected) OnReleased();
    }

    void Show(Sprite shape)
    {
        sprite.sprite = shape;
        var seen = sprite.Bounds;
        MainCollider.shape = InteracteeCollider.shape = TouchCollider.shape = Shape.Box(seen.Centre - Position.AsVector2(), seen.Size);
    }
}
