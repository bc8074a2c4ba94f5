using Wuvi.Kit.Food;

namespace Wuvi.Kit.Cooking;

/// <summary>
/// A fire that roasts one food at a time. What is done stays there until it is taken, or until there is no other room for the next one.
/// </summary>
public sealed class BonFire : IOSimple
{
    const string RoastingKey = "roasting";
    const float Darkest = 0.4f, SecondsToWarm = 0.5f, SecondsToTurn = 3;

    /// <summary>What food loses of its red, green and blue in a tick: it becomes brown, not grey.</summary>
    static readonly Vector3 Step = new(0.0045f, 0.0075f, 0.01f);

    /// <summary>Where the food lies.</summary>
    [Own] public Node slot = null!;

    /// <summary>Another place over the same fire, for a second food. One of the two names the other.</summary>
    public Link<BonFire> beside;

    /// <summary>Heard when food is laid on.</summary>
    [SoundKey] public string? sound;

    /// <summary>The flames below it: while they are out, the food on it waits. Left out, it always burns.</summary>
    [Own] public Node? flames;

    Link<IOEatableItem> eatable;
    Link<IObject> takenWhenDone;
    TimedTask? roasting;

    public override bool IsHolder => true;

    public override bool IsAtRest => base.IsAtRest && (eatable.Value == null || !Burns);

    public override Aim Aim => Aim.Into;

    bool Burns => flames?.ActiveSelf != false;

    IObject? Held => slot.HeldObjects().FirstOrDefault();

    public override void Init()
    {
        id = ID.BONFIRE;
        onReleaseFilter.AddInteractors(ID.EATABLE);
        beside.Value?.beside = this;
    }

    /// <summary>It flares up.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        (Get<Animator>() ?? beside.Value?.Get<Animator>())?.RestartIfItHas("tapped");
        return true;
    }

    public override bool Suits(IObject thing) => thing is IOEatableItem;

    public override bool Accepts(IObject thing) =>
        eatable.Value == null && !thing.IsComingBack && (Held == null || beside.Value is not { Held: null });

    /// <summary>It says no to food that does not roast, too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    protected override void Receive(IObject thing)
    {
        if (Held is { } done) this.LetFallBefore(done);
        Lay(thing, atOnce: false);
        // What is only touched does not burn.
        if (thing.IsOnlyTouched && thing == takenWhenDone.Value) return;
        iSystem.Audio.PlayOneShot(sound);
        Roast((IOEatableItem)thing);
    }

    /// <summary>What is not done yet goes on roasting.</summary>
    public override void PutBack(IObject thing)
    {
        Lay(thing, atOnce: true);
        if (thing is IOEatableItem { preparedEatablePrefab: not null } raw) Roast(raw);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        takenWhenDone = child == eatable.Value ? null : child as IObject;
        if (child != eatable.Value) return;
        roasting?.Stop();
        eatable = null;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(Held);
        if (eatable.Value != null) node?[RoastingKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) this.RestoreItem(item, slot, PutBack);
        if (node.Flag(RoastingKey) && eatable.Value == null && Held is IOEatableItem food) Roast(food);
    }

    Steps CookFood()
    {
        yield return Wait.Seconds(SecondsToWarm);
        while (eatable.Value is { Brown: var brown } food && Math.Min(brown.R, Math.Min(brown.G, brown.B)) > Darkest)
        {
            if (Burns) food.Brown = new(brown.R - Step.X, brown.G - Step.Y, brown.B - Step.Z);
            yield return Wait.Frame;
        }
        for (float left = SecondsToTurn; left > 0; left -= Burns ? Stage.TickSeconds : 0) yield return Wait.Frame;
        if (eatable.Value is not { } roasted) yield break;
        eatable = null;
        if (roasted is CookableFood { IsCooked: false } own) (own.Brown, own.IsCooked) = (Tint.White, true);
        if (roasted.preparedEatablePrefab == null) yield break;
        roasted.Brown = Tint.White;
        roasted.PrepareEatable(0);
    }

    void Lay(IObject thing, bool atOnce)
    {
        thing.SetParent(this, slot);
        thing.GlideOnto(SeatOf(thing), atOnce);
    }

    void Roast(IOEatableItem food)
    {
        eatable = food;
        roasting = Run(CookFood());
    }

    static Vector3 SeatOf(IObject food) => new(0, -food.MainCollider.shape.Bounds.Bottom, -Units.LayerDepth / 2);
}
