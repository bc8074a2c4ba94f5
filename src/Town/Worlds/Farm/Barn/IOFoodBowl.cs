using Wuvi.Characters.Animals;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>The hens' bowl. Those that are let go over it walk to its rim and eat. A packet that is held over it fills it up.</summary>
public sealed class IOFoodBowl : IOSimple
{
    const float EatenPerSecond = 0.01f, LeastFood = 0.05f, Handful = 0.1f, NearlyFull = 0.99f;
    const string Grains = "grains";

    static readonly Vector2[] Rows = [new(1, 0.1f), new(0.9f, 0.5f), new(1.05f, -0.25f)];

    /// <summary>The heap of grain: its size shows how much is left.</summary>
    [Own] public Node food = null!;

    /// <summary>How much is there at the first visit, from 0 to 1.</summary>
    public float grains = 1;

    /// <summary>The part of her way to the rim that a hen walks in a second.</summary>
    public float moveSpeed = 1;

    /// <summary>The place at the rim that the last hen was given. Only its depth is a setting.</summary>
    [Place] public Vector3 movePosition;

    /// <summary>The hens stand this far from the middle.</summary>
    [Span] public float radius = 1;

    readonly Links<IObject> hens = new();

    /// <summary>Who stands where: left and right in the first row, then in the next.</summary>
    readonly Link<IObject>[] rim = new Link<IObject>[2 * Rows.Length];

    Vector3 centre;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        (id, centre) = (ID.FOOD_BOWL, Node.ToLocal(Position));
        food.LocalScale = new(grains);
    }

    public override bool Suits(IObject thing) => thing is IHen;

    public override bool Accepts(IObject thing) => true;

    /// <summary>It never moves, so all that happens here is the eating.</summary>
    public override void IUpdate()
    {
        if (hens.Count > 0 && food.LocalScale.X > LeastFood) food.LocalScale -= new Vector2(EatenPerSecond * Stage.TickSeconds);
    }

    protected override void Receive(IObject hen)
    {
        hen.SetParent(this);
        hens.Add(hen);
        int place = FreePlaces(hen).First();
        rim[place] = hen;
        hen.LocalScaleLerped = Facing(place);
        hen.MoveTo(PlaceAtRim(place), new(Easing.Linear, Stage.TickSeconds * moveSpeed), isLocal: true);
        Log.Info($"{hen.Position} {centre} {movePosition}");
        ((IHen)hen).henAnimation.Play("Eat");
    }

    /// <summary>A hen that was left at the rim stands there, and eats again when she is put to it.</summary>
    public override void PutBack(IObject hen)
    {
        hen.SetParent(this);
        int place = FreePlaces(hen).MinBy(place => Vector3.Distance(PlaceAtRim(place), hen.LocalPosition));
        rim[place] = hen;
        (hen.LocalPosition, hen.LocalScale) = (PlaceAtRim(place), Facing(place));
    }

    /// <summary>A packet has been shaken over it.</summary>
    public void IncreaseGrains()
    {
        if (food.LocalScale.Y <= NearlyFull) food.LocalScale += new Vector2(Handful);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not (IObject leaver and IHen hen)) return;
        hen.henAnimation.Play(Animal.Rest);
        hens.Remove(leaver);
        int place = Array.FindIndex(rim, other => other.Value == leaver);
        if (place >= 0) rim[place] = default;
        leaver.LocalScale = Vector2.One;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChildren(this);
        node[Grains] = food.LocalScale.Y;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        this.RestoreChildren(node, PutBack);
        if (node.Number(Grains) is { } left) food.LocalScale = new(Math.Clamp((float)left, LeastFood, 1 + Handful));
    }

    /// <summary>
    /// First those on the side on which she was let go; right above the middle, on that where there is more room. When all are taken, she
    /// shares the first.
    /// </summary>
    IEnumerable<int> FreePlaces(IObject hen)
    {
        float way = hen.Position.X - Position.X;
        int side = Math.Abs(way) > radius / 3 ? (way > 0 ? 1 : 0) : HensAt(1) < HensAt(0) ? 1 : 0;
        return Enumerable.Range(0, rim.Length).Where(place => rim[place].Value == null).OrderBy(place => place % 2 == side ? 0 : 1)
            .DefaultIfEmpty(side);

        int HensAt(int side) => rim.Where((hen, place) => place % 2 == side && hen.Value != null).Count();
    }

    /// <summary>The round rim is seen from the side, so those who come later stand a little behind or before the first.</summary>
    Vector3 PlaceAtRim(int place)
    {
        var row = Rows[place / 2];
        movePosition = new(centre.X + (place % 2 == 1 ? radius : -radius) * row.X, centre.Y + radius * row.Y, movePosition.Z);
        return movePosition + row.Y * Vector3.UnitZ;
    }

    /// <summary>She looks at her food.</summary>
    static Vector2 Facing(int place) => new(place % 2 == 1 ? -1 : 1, 1);
}
