using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Restaurant;

/// <summary>A dish from which a bird steals whatever food is put there: it looks innocent for a while, snaps, and swallows.</summary>
public sealed class FoodArea_Gk : IOTapTarget
{
    const string transitText = Bird_Gk.stateName;
    const float SecondsOfInnocence = 4, SecondsToSnap = 0.5f, SecondsToSwallow = 4;

    /// <summary>Plays the clips of the bird.</summary>
    [Own] public Animator animatedObj = null!;

    /// <summary>Its beak. Whatever hangs here is in it.</summary>
    [Own] public Node grabPos = null!;

    /// <summary>Where the lower edge of food comes to lie.</summary>
    [Place] public Vector3 movePos;

    readonly Links<IOEatableItem> waiting = [];
    TimedTask? meal;

    public override Aim Aim => Aim.Into;

    public override bool IsAtRest => base.IsAtRest && waiting.Count == 0;

    public bool IsBeakFull => grabPos.HeldObjects().Count > 0;

    public override void Init() => id = ID.MAT_GARDEN;

    public override bool Suits(IObject thing) => thing is IOEatableItem;

    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        Lay(thing, thing.Beside(this, Node.ToWorld(movePos).X), atOnce: false);
        if (meal is not { IsRunning: true }) meal = Run(EatAll());
    }

    public override void PutBack(IObject thing) => Lay(thing, thing.Position.X, atOnce: true);

    /// <summary>The bird has not forgotten what lies there.</summary>
    public override void OnRoomReady()
    {
        base.OnRoomReady();
        meal = Run(EatAll());
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    /// <summary>Somebody was quicker than the bird.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IOEatableItem food) waiting.Remove(food);
    }

    void Lay(IObject thing, float x, bool atOnce)
    {
        thing.SetParent(this);
        if (thing is IOEatableItem food) waiting.Add(food);
        var place = movePos with { X = Node.ToLocal(new Vector3(x, 0, 0)).X };
        thing.GlideOnto(place - thing.MainCollider.shape.Bounds.Bottom * Vector3.UnitY, atOnce);
        Node.SpreadSmallestFirst(movePos.Z);
    }

    Steps EatAll()
    {
        while (waiting.FirstOrDefault() is { } next) yield return Wait.For(Snatch(next));
    }

    Steps Snatch(Link<IOEatableItem> food)
    {
        animatedObj.Restart(transitText + 1);
        yield return Wait.Seconds(SecondsOfInnocence);
        if (food.Value?.Parent != this) yield break;
        animatedObj.Restart(transitText + 2);
        yield return Wait.Seconds(SecondsToSnap);
        if (food.Value is not { } caught || caught.Parent != this) yield break;
        // The beak is down at the dish just now, so in the picture the food has not moved.
        caught.Node.SetParent(grabPos);
        caught.LocalPosition = new(-caught.MainCollider.shape.Bounds.Centre, 0);
        caught.ToggleAllColliders(false);
        animatedObj.Restart(transitText + 4);
        try
        {
            yield return Wait.Seconds(SecondsToSwallow);
        }
        finally
        {
            if (food.Value is { } eaten)
            {
                eaten.ToggleAllColliders(true);
                eaten.TryDestroyEatable();
            }
        }
    }
}
