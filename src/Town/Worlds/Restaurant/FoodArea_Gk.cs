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
        var eatableItem = (IOEatableItem)thing;
        eatableItem.SetParent(this);
        waiting.Add(eatableItem);
        var seat = Node.ToWorld(movePos);
        seat.X = eatableItem.Beside(this, seat.X);
        eatableItem.GlideOnto(Node.ToLocal(seat) - eatableItem.MainCollider.shape.Bounds.Bottom * Vector3.UnitY, atOnce: false);
        Node.SpreadSmallestFirst(movePos.Z);
        if (meal is not { IsRunning: true }) meal = Run(EatAll());
    }

    /// <summary>Somebody was quicker than the bird.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IOEatableItem food) waiting.Remove(food);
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
