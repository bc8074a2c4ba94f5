namespace Wuvi.Worlds.Garden.IceCream;

/// <summary>
/// An ice-cream scoop. Held in a tub for a moment it is full; over the cone it gives that. Let go, it goes home, and if it stays there the
/// ice cream is made.
/// </summary>
public sealed class Scoop_IceCream : IObject
{
    const float SecondsToFill = 0.5f;

    /// <summary>Where a scoopful lies in it.</summary>
    [Own] public Node bowl = null!;

    /// <summary>The bowl, with which it scoops; left out, all of it.</summary>
    public Shape? reach;

    /// <summary>How many scoops a cone can have.</summary>
    public int icecreamstackno = 3;

    /// <summary>Heard when it is filled.</summary>
    [SoundKey] public string? fillScoopSound;

    Link<Node> filledScoop;
    Link<IceCreamTexture> currentTexture;
    float scoopTime;

    /// <summary>A finger that had carried it has let it go.</summary>
    public event Action? OnScoopReleased;

    /// <summary>How many scoops the cone has.</summary>
    public int currentstackno { get; internal set; }

    internal bool IsFull => filledScoop.Value != null;

    protected override Shape? CarriedReach => reach;

    public override void Init() => onReleaseFilter.AddInteractors(ID.ICECREAM, ID.CONE_ICECREAM);

    public override bool OnHoverEnter(IEntity interactor)
    {
        scoopTime = 0;
        return interactor is IceCreamTexture or Cone_IceCream || base.OnHoverEnter(interactor);
    }

    public override bool OnHover(IEntity interactor)
    {
        scoopTime += Stage.TickSeconds;
        switch (interactor)
        {
            case IceCreamTexture when scoopTime <= SecondsToFill:
                return true;
            case IceCreamTexture tub:
                FillScoop(tub);
                return false;
            case Cone_IceCream cone:
                FillCone(cone);
                return false;
            default:
                return base.OnHover(interactor);
        }
    }

    public override void OnReleased()
    {
        bool wasCarried = IsCarried;
        // Dropped at the cone before it has hovered there.
        if (wasCarried && GetCastedInteractors().OfType<Cone_IceCream>().FirstOrDefault() is { } cone) FillCone(cone);
        base.OnReleased();
        if (wasCarried) OnScoopReleased?.Invoke();
    }

    public void FillScoop(IceCreamTexture tub)
    {
        if (currentstackno >= icecreamstackno || (filledScoop.Value != null && currentTexture.Value == tub)) return;
        if (filledScoop.Value is { } other) other.Destroy();
        else iSystem.Audio.PlayOneShot(fillScoopSound);
        currentTexture = tub;
        var fill = new Node("fill", bowl);
        fill.Add(new SpriteRenderer { sprite = tub.scoopSprite });
        filledScoop = fill;
        this.Squash();
    }

    public void FillCone(Cone_IceCream cone)
    {
        if (filledScoop.Value is { } fill && currentTexture.Value is { } tub && cone.FillCone(fill, tub.FlavourId)) filledScoop = null;
    }
}

/// <summary>The cone that is being filled. The scoops lie on it in the order in which they came.</summary>
public sealed class Cone_IceCream : IObject
{
    const float FirstLayer = 0.04f, LayerHeight = 0.74f, TouchPerLayer = 0.625f;

    /// <summary>What its scoops lie on.</summary>
    [Own] public Node content = null!;

    /// <summary>Fills it.</summary>
    [Own] public Scoop_IceCream scoop_IceCream = null!;

    /// <summary>Heard when a scoop comes.</summary>
    [SoundKey] public string? fillConeSound;

    readonly Links<Node> fillObjects = new();
    TimedTask? landing;
    Shape? bare;

    /// <summary>The flavours, from the bottom up.</summary>
    public List<int> addedFlavours { get; } = [];

    public int ScoopCount => addedFlavours.Count;

    public override void Init()
    {
        (id, isStatic) = (ID.CONE_ICECREAM, true);
        bare = MainCollider.shape;
    }

    /// <summary>False while the last scoop is still on its way.</summary>
    public bool FillCone(Node layer, int flavourId)
    {
        if (landing is { IsRunning: true }) return false;
        addedFlavours.Add(flavourId);
        fillObjects.Add(layer);
        iSystem.Audio.PlayOneShot(fillConeSound);
        scoop_IceCream.currentstackno++;
        landing = Run(MoveObject(layer));
        return true;
    }

    public void ResetFlavours()
    {
        landing?.Stop();
        foreach (var layer in fillObjects) layer.Destroy();
        addedFlavours.Clear();
        MainCollider.shape = bare!;
    }

    Steps MoveObject(Node layer)
    {
        int place = ScoopCount;
        layer.SetParent(content);
        (layer.LocalTurn, layer.LocalScale) = (0, Vector2.One);
        Vector3 from = layer.LocalPosition, to = new(0, FirstLayer + (place - 1) * LayerHeight, -0.1f * place);
        try
        {
            yield return Wait.For(Tween(Stage.TickSeconds, progress =>
                layer.LocalPosition =
                    new(Easing.EaseInOutBack(from.X, to.X, progress), Easing.EaseInOutBack(from.Y, to.Y, progress), to.Z)));
        }
        finally
        {
            // Also when the counter was put away meanwhile.
            if (!layer.IsDestroyed) layer.LocalPosition = to;
            // The whole pile takes the next scoop.
            var box = bare!.Bounds;
            MainCollider.shape = Shape.Box(new Bounds(box.Min, box.Max + new Vector2(0, place * TouchPerLayer)));
        }
    }
}

/// <summary>A tub of one flavour.</summary>
public sealed class IceCreamTexture : IObject
{
    /// <summary>Its number among the flavours.</summary>
    public int flavourId;

    /// <summary>A scoopful of it.</summary>
    public Sprite scoopSprite = null!;

    public int FlavourId => flavourId;

    public override void Init() => (id, isStatic) = (ID.ICECREAM, true);
}
