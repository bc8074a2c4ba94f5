namespace Wuvi.Worlds.Farm;

/// <summary>Shows the weight of what is put on it, and of the grain that a scoop pours out over it.</summary>
public sealed class WeighingMachine : IOTapTarget
{
    const float WeightOfArea = 2, SlideStep = 5 * Stage.TickSeconds;
    const int Places = 4;
    const string Grain = "grain", Scoops = "scoops";

    /// <summary>The display.</summary>
    [Own] public Label weightText = null!;

    /// <summary>
    /// How far above the upper edge of its box things stand: the box reaches far up, so that it takes what is let go above it.
    /// </summary>
    [Span] public float localY;

    /// <summary>The depth at which things stand on it.</summary>
    public float localZ = -Units.LayerDepth / 2;

    /// <summary>What it shows, before it is rounded.</summary>
    public float weight;

    /// <summary>Poured since the last bag was taken off.</summary>
    public float grainWeight { get; private set; }

    /// <summary>Poured so far, with those of an empty scoop.</summary>
    public int numberOfScoops { get; private set; }

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    float Pan => Top + localY;

    IEnumerable<IOPaperBag> Bags => Node.HeldObjects().OfType<IOPaperBag>();

    public override void Init()
    {
        id = ID.WEIGHING_MACHINE;
        ShowWeight();
    }

    public override bool Accepts(IObject thing) => true;

    public override float LowestFootOf(IObject thing) => Bottom;

    protected override void Receive(IObject thing)
    {
        PlaceObjects(thing);
        IncreaseWeight(thing);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalPosition = SeatOf(thing, NearestX(thing));
        IncreaseWeight(thing);
        Spread();
    }

    /// <summary>Let go below its pan it slides there, from above it bounces.</summary>
    public void PlaceObjects(IObject thing)
    {
        thing.SetParent(this);
        var landing = thing.ReachesBelow(Pan) ? new(Easing.Linear, SlideStep) : LerpFunction.GetGroundHitFunction();
        thing.MoveTo(SeatOf(thing, thing.FreeX(this, NearestX(thing), Node.HeldObjects(), Places)), landing, isLocal: true);
        Spread();
    }

    public void IncreaseWeight(IObject thing) => Add(WeightOf(thing));

    public void DecreaseWeight(IObject thing) => Add(-WeightOf(thing));

    public void AddGrainsWeight(float grains)
    {
        grainWeight += grains;
        numberOfScoops++;
        Add(grains);
        Squash();
    }

    /// <summary>What is poured over that x is seen in the nearest bag.</summary>
    public void FillBagAt(float x) => Bags.MinBy(bag => Math.Abs(bag.Position.X - x))?.Fill();

    /// <summary>A bag takes the grain along, unless that is in another one.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IOPaperBag bag && grainWeight > 0 && (bag.HasGrain || !Bags.Any(other => other.HasGrain)))
        {
            Add(-grainWeight);
            grainWeight = 0;
            bag.ChangepacketSprite();
        }
        if (child is IObject thing) DecreaseWeight(thing);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChildren(this);
        if (numberOfScoops > 0) (node[Grain], node[Scoops]) = (grainWeight, numberOfScoops);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        this.RestoreChildren(node, PutBack);
        (grainWeight, numberOfScoops) = (Math.Max(0, node.Number(Grain) ?? 0), (int)(node.Number(Scoops) ?? 0));
        Add(grainWeight);
    }

    /// <summary>As large as it is drawn, however it is held just now.</summary>
    static float WeightOf(IObject thing) => thing.MainCollider.shape.Size.X * thing.MainCollider.shape.Size.Y * WeightOfArea;

    Vector3 SeatOf(IObject thing, float x) => Node.ToLocal(thing.PositionAfterSettingBottom(Pan).SetX(x)).SetZ(localZ);

    float NearestX(IObject thing) => thing.XWithin(Left, Right, overhang: 0.25f);

    /// <summary>The newest is the nearest.</summary>
    void Spread() => Node.SpreadHeldObjects(localZ);

    void Add(float change)
    {
        weight += change;
        ShowWeight();
    }

    /// <summary>Adding nothing turns a minus zero into a zero.</summary>
    void ShowWeight() => weightText.text = $"{MathF.Round(weight, MidpointRounding.ToEven) + 0} ";
}

/// <summary>A scoop for grain. Held over a sack it is filled, held over the scale it is emptied there.</summary>
public sealed class MeasuringScoop : IOSimple
{
    const float SecondsToScoop = 0.5f, WeightOfArea = 5;
    const int GrainsAtOnce = 18;

    /// <summary>The grain in it; it shows nothing while the scoop is empty.</summary>
    [Own] public SpriteRenderer scoopFilledRenderer = null!;

    /// <summary>Heard when it fills.</summary>
    [SoundKey] public string? fillScoopSound;

    /// <summary>Heard when it is emptied.</summary>
    [SoundKey] public string? pourSound;

    /// <summary>The grain that falls out of it.</summary>
    [Own] public Particles? grains;

    float scoopTime;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.GRAIN_SACK, ID.WEIGHING_MACHINE);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        scoopTime = 0;
        return interactor is GrainSack or WeighingMachine || base.OnHoverEnter(interactor);
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not (GrainSack or WeighingMachine)) return base.OnHover(interactor);
        scoopTime += Stage.TickSeconds;
        if (scoopTime <= SecondsToScoop) return true;
        scoopTime = 0;
        if (interactor is GrainSack sack) Fill(sack);
        else PourOver((WeighingMachine)interactor);
        return true;
    }

    /// <summary>It is there to scoop, and is not itself weighed.</summary>
    public override bool GoesTo(IEntity holder) => holder is not WeighingMachine && base.GoesTo(holder);

    /// <summary>Let go early, it is emptied all the same.</summary>
    public override void OnReleased()
    {
        if (hoverInteractor.Value is WeighingMachine scale && scoopFilledRenderer.sprite != null) PourOver(scale);
        base.OnReleased();
    }

    void Fill(GrainSack sack)
    {
        if (scoopFilledRenderer.sprite == sack.grainScoop) return;
        iSystem.Audio.PlayOneShot(fillScoopSound);
        scoopFilledRenderer.sprite = sack.grainScoop;
        sack.Squash();
        Squash();
    }

    void PourOver(WeighingMachine scale)
    {
        var size = scoopFilledRenderer.sprite?.Bounds.Size ?? default;
        scale.AddGrainsWeight(size.X * size.Y * WeightOfArea);
        if (size == default) return;
        scale.FillBagAt(Position.X);
        scoopFilledRenderer.sprite = null;
        iSystem.Audio.PlayOneShot(pourSound);
        grains?.Burst(GrainsAtOnce);
        Get<Animator>()?.PlayIfItHas("pours");
    }
}

/// <summary>An open sack, out of which a scoop is filled.</summary>
public sealed class GrainSack : IOTapTarget
{
    /// <summary>A full scoop of its grain.</summary>
    public Sprite grainScoop = null!;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    public override void Init()
    {
        base.Init();
        id = ID.GRAIN_SACK;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        iSystem.Audio.PlayOneShot(tapSound);
        return true;
    }
}

/// <summary>An open bag. Lifted off the scale with grain in it, it is a sealed packet.</summary>
public sealed class IOPaperBag : IOSimple
{
    /// <summary>Its look once it is sealed.</summary>
    public Sprite sealedPacketSprite = null!;

    /// <summary>Shows the sealed packet.</summary>
    [Own] public SpriteRenderer packetRenderer = null!;

    /// <summary>Seen once some has been poured in.</summary>
    [Own] public Node grain = null!;

    [Saved("sealed", OnlyIfSet = true)]
    public bool IsSealed
    {
        get => packetRenderer.sprite == sealedPacketSprite;
        private set
        {
            if (value) ChangepacketSprite();
        }
    }

    [Saved("grain", OnlyIfSet = true)]
    public bool HasGrain
    {
        get => grain.Visible;
        private set => grain.Visible = value && !IsSealed;
    }

    public void ChangepacketSprite()
    {
        packetRenderer.sprite = sealedPacketSprite;
        grain.Visible = false;
    }

    public void Fill() => HasGrain = true;
}
