namespace Wuvi.Worlds.Farm.Yard;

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

    /// <summary>What it shows, before it is rounded: a full scoop is about 1.6, an empty bag 1.8.</summary>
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

    /// <summary>A scoop only pours.</summary>
    public override bool Suits(IObject thing) => thing is not MeasuringScoop;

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
        thing.MoveTo(SeatOf(thing, thing.Beside(this, NearestX(thing))), landing, isLocal: true);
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

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IOPaperBag bag) this.OnceGone(bag, () => Seal(bag));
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

    /// <summary>A bag takes the grain along, unless that is in another one. Of several that have some, the first takes its weight.</summary>
    void Seal(IOPaperBag bag)
    {
        if (!bag.HasGrain && (grainWeight == 0 || Bags.Any(other => other.HasGrain))) return;
        Add(-grainWeight);
        grainWeight = 0;
        bag.ChangepacketSprite();
    }

    void Add(float change)
    {
        weight += change;
        ShowWeight();
    }

    /// <summary>Adding nothing turns a minus zero into a zero.</summary>
    void ShowWeight() => weightText.text = $"{MathF.Round(weight, MidpointRounding.ToEven) + 0} ";
}
