using Wuvi.Characters.Animals;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Farm;

/// <summary>Hens that are let go over it walk to its rim and eat. A packet that is held over it fills it up.</summary>
public sealed class IOFoodBowl : IOSimple
{
    const float LeastFood = 0.05f, Handful = 0.1f, NearlyFull = 0.99f;
    const string Grains = "grains";

    static readonly Vector2[] Rows = [new(1, 0.1f), new(0.9f, 0.5f), new(1.05f, -0.25f)];

    /// <summary>The heap of grain: its size shows how much is left.</summary>
    [Own] public Node food = null!;

    /// <summary>How much is there at the first visit, from 0 to 1.</summary>
    public float grains = 1;

    /// <summary>How much the hens eat in a second.</summary>
    public float appetite = 0.01f;

    /// <summary>The part of her way to the rim that a hen walks in a second.</summary>
    public float moveSpeed = 1;

    /// <summary>The place at the rim that the last hen was given. Only its depth is a setting.</summary>
    [Place] public Vector3 movePosition;

    /// <summary>The hens stand this far from the middle.</summary>
    [Span] public float radius = 1;

    readonly Links<IObject> hens = new();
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

    public override bool SeemsToTake(IObject thing) => thing is IHen;

    /// <summary>It never moves, so all that happens here is the eating.</summary>
    public override void IUpdate()
    {
        if (hens.Count > 0 && food.LocalScale.X > LeastFood) food.LocalScale -= new Vector2(appetite * Stage.TickSeconds);
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not IHen hen) return base.OnHandleInteractee(interactee);
        interactee.SetParent(this);
        hens.Add(interactee);
        var place = PlaceAtRim(interactee);
        // She looks at her food.
        if (place.X > centre.X) interactee.LocalScaleLerped = new(-1, 1);
        interactee.MoveTo(place, new(Easing.Linear, Stage.TickSeconds * moveSpeed), isLocal: true);
        hen.henAnimation.Play("Eat");
        return true;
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
        leaver.LocalScale = Vector2.One;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = (base.ToJSON(node) ?? new JsonObject()).WithChildren(this);
        node[Grains] = food.LocalScale.Y;
        return node;
    }

    /// <summary>A hen that was left at the rim stands there, and eats again when she is put to it.</summary>
    public override void FromJSON(JsonNode? node)
    {
        this.RestoreChildren(node, hen => hen.SetParent(this));
        if (node.Number(Grains) is { } left) food.LocalScale = new(Math.Clamp((float)left, LeastFood, 1 + Handful));
    }

    /// <summary>
    /// On the side on which she was let go. The round rim is seen from the side, so those who come later stand a little behind or before
    /// the first.
    /// </summary>
    Vector3 PlaceAtRim(IObject hen)
    {
        float way = hen.Position.X - Position.X;
        // Right above the middle, she goes where there is more room.
        int side = Math.Abs(way) > radius / 3 ? Math.Sign(way) : HensAt(1) < HensAt(-1) ? 1 : -1;
        int row = HensAt(side) % Rows.Length;
        movePosition = new(centre.X + side * radius * Rows[row].X, centre.Y + radius * Rows[row].Y, movePosition.Z);
        Log.Info($"{hen.Position} {centre} {movePosition}");
        return movePosition + Rows[row].Y * Vector3.UnitZ;

        int HensAt(int side) => hens.Count(other => other != hen && other.LocalPosition.X > centre.X == side > 0);
    }
}

/// <summary>A packet of grain for the bowl.</summary>
public sealed class IOGrainPacket : IOSimple
{
    const float SecondsAHandful = 0.5f;

    float hoverTime;
    OncePerTick ticks;

    public override void Init()
    {
        base.Init();
        id = ID.SEEDPACKET;
        onReleaseFilter.AddInteractors(ID.FOOD_BOWL);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOFoodBowl) return base.OnHoverEnter(interactor);
        Get<ToolAtWork>()?.Start();
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IOFoodBowl bowl) return base.OnHover(interactor);
        if (ticks.IsNew(Stage)) hoverTime += Stage.TickSeconds;
        if (hoverTime <= SecondsAHandful) return true;
        hoverTime = 0;
        bowl.IncreaseGrains();
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor is IOFoodBowl)
        {
            Get<ToolAtWork>()?.Stop();
            LocalRotationLerped = 0;
        }
        base.OnHoverExit(interactor);
    }

    /// <summary>A child aims with the packet or with the finger.</summary>
    public override bool IsOverlapAABB(IEntity other) =>
        base.IsOverlapAABB(other) || (HoversByFinger(other) && HeldAt is { } finger && other.IsOverlapPoint(finger));

    protected override bool HoversByFinger(IEntity entity) => entity is IOFoodBowl;
}
