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
