using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Castle;

/// <summary>Belongs to what handles dough. It does nothing by itself.</summary>
public sealed class IEDoughHandler : Component;

/// <summary>Hands out dough at every press. At the press that reaches its limit what it stands on plays "anim0", and it goes on.</summary>
public sealed class LimitInstantiation_CK : IOInstantiate
{
    /// <summary>Its limit: the number of the press at which what it stands on plays "anim0".</summary>
    public int limit;

    /// <summary>Plays "anim0"; left out, the nearest above it.</summary>
    [Own] public Animator? parentAnim;

    /// <summary>Presses during this visit.</summary>
    public int count { get; private set; }

    public override void Init()
    {
        base.Init();
        parentAnim ??= Node.Parent?.GetAbove<Animator>();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (++count == limit) parentAnim?.Restart("anim0");
        return base.OnPointerDown(point, pointerId);
    }
}

/// <summary>A piece of dough, for the rolling pin and the pasta maker.</summary>
public sealed class IOBakingDough : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.DOUGH;
        onReleaseFilter.AddInteractors(ID.ROLLER, ID.PASTA_MAKER);
    }
}

/// <summary>
/// A rolling pin. Held over dough for a moment it makes a raw pizza of it. It rolls with the clip "anim1"; "anim0" is rest.
/// </summary>
public sealed class IORoller : IOSimple
{
    const float RollingSeconds = 1.2f, Flatness = 0.35f;

    /// <summary>Without one it does not roll.</summary>
    [Own] public Animator? animator;

    /// <summary>What it makes.</summary>
    public Template rawPizza = null!;

    /// <summary>Marks where the pizza is made; left out, where the dough lay.</summary>
    [Own] public Node? posObj;

    /// <summary>What it is rolling: each piece once, however often the pin comes back to it.</summary>
    readonly HashSet<int> underWay = [];

    /// <summary>It has made a pizza since it came to the dough.</summary>
    public bool isPizza { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.ROLLER;
        animator ??= Get<Animator>();
        onReleaseFilter.AddInteractors(ID.DOUGH);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IObject { id: ID.DOUGH } dough) return base.OnHoverEnter(interactor);
        isPizza = false;
        if (animator == null) return true;
        animator.Restart("anim1");
        if (!underWay.Contains(dough.GetInstanceID())) Run(EnablePizza(dough));
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor.id == ID.DOUGH) isPizza = false;
        animator?.PlayIfItHas("anim0");
        base.OnHoverExit(interactor);
    }

    /// <summary>Goes on when the pin leaves the dough. Nobody else may have used that up meanwhile, or taken it away.</summary>
    public Steps EnablePizza(Link<IObject> dough)
    {
        int piece = dough.Value!.GetInstanceID();
        underWay.Add(piece);
        try
        {
            yield return Wait.For(Tween(Stage.TickSeconds / RollingSeconds, progress => Flatten(dough.Value, progress)));
        }
        finally
        {
            Flatten(dough.Value, 0);
            underWay.Remove(piece);
        }
        if (isPizza || dough.Value is not { IsLive: true, IsSelected: false } rolled) yield break;
        isPizza = hoverInteractor.Value == rolled;
        MakePizza(rolled);
    }

    static void Flatten(IObject? dough, float part) => dough?.Node.Flourish.Stretch = new(1 + Flatness * part, 1 - Flatness * part);

    void MakePizza(IObject dough)
    {
        var pizza = this.ProduceFresh(rawPizza, posObj?.Position ?? dough.Position, thing => thing is IOPizza);
        var (holder, foot) = posObj == null ? (dough.Parent, dough.Bottom) : (null, pizza.Bottom);
        dough.SetParent(null);
        dough.DestroySceneObject();
        pizza.TakePlace(holder, foot);
        pizza.Squash(-2.5f);
    }
}

/// <summary>A raw pizza, for the castle's oven.</summary>
public sealed class IOPizza : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.BAKING_ITEM;
        onReleaseFilter.AddInteractors(ID.OVEN);
    }
}

/// <summary>The pasta maker. It swallows dough, and its clip "anim1" shows what becomes of that.</summary>
public sealed class IOPasta : IEGroundSurface
{
    [Own] Animator? anim;

    /// <summary>It keeps nothing.</summary>
    public override bool IsHolder => false;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        id = ID.PASTA_MAKER;
        onReleaseFilter.AddInteractors(ID.DOUGH);
        anim = Get<Animator>();
    }

    public override bool Suits(IObject thing) => thing.id == ID.DOUGH;

    public override bool SeemsToTake(IObject thing) => thing is IFood or { id: ID.DOUGH or ID.BAKING_ITEM };

    /// <summary>What falls by itself while its scene opens was not put in.</summary>
    public override bool Accepts(IObject thing) => thing.HeldAt != null;

    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing)
    {
        anim?.Restart("anim1");
        this.Swallow(thing, MainCollider.Bounds.Centre);
    }

    /// <summary>Nothing comes to lie on it.</summary>
    public override bool CatchesFromTop(IObject thing) => false;
}

/// <summary>
/// The castle kitchen's oven: a raw pizza goes in, and a moment later the baked one stands there, until somebody takes it out.
/// Its clip "anim1" shows the baking.
/// </summary>
public sealed class IOOvenCatleKitchen : IOTapTarget
{
    const float CookingSeconds = 1.5f;

    /// <summary>Heard when it begins to bake.</summary>
    [SoundKey] public string? sound;

    /// <summary>Where what is being baked goes; a third number is its depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>Marks where the baked dish is made.</summary>
    [Own] public Node posObj = null!;

    /// <summary>The baked dish, which can be eaten.</summary>
    public Template cookedObject = null!;

    /// <summary>What is dropped goes in itself, and not a copy of it.</summary>
    public bool DestroyBaseObject;

    [Own] Animator? animator;
    Link<IObject> rawObj;
    TimedTask? cooking;

    public override bool IsHolder => true;

    public override bool IsAtRest => base.IsAtRest && cooking is not { IsRunning: true };

    public override Aim Aim => Aim.Into;

    /// <summary>From the moment that it takes a pizza until the dish has been taken out.</summary>
    public bool isBaking => cooking is { IsRunning: true } || Node.HeldObjects().Count > 0;

    public override void Init()
    {
        base.Init();
        id = ID.OVEN;
        animator = Get<Animator>();
    }

    public override bool Suits(IObject thing) => thing.id == ID.BAKING_ITEM;

    public override bool SeemsToTake(IObject thing) => thing is IFood or { id: ID.DOUGH or ID.BAKING_ITEM };

    /// <summary>One at a time. What falls by itself while its scene opens was not put in.</summary>
    public override bool Accepts(IObject thing) => thing.HeldAt != null && !isBaking;

    protected override void Receive(IObject thing)
    {
        var baked = DestroyBaseObject ? thing : CopyOf(thing);
        thing.ToggleAllColliders(false);
        baked.MoveTo(Node.ToWorld(restPoint));
        cooking = Run(CookFood(thing));
        animator?.Restart("anim1");
        iSystem.Audio.PlayOneShot(sound);
    }

    /// <summary>It shakes, and would like something to bake.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isBaking) return false;
        Node.Rattle(animator);
        return true;
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, Show);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (cookedObject != null && cookedObject.Get<IOEatable>() == null)
            check.Mistake(nameof(cookedObject), $"{cookedObject.Guid} is no {nameof(IOEatable)}");
    }

    /// <summary>It is only looked at; the thing itself is out of sight until it is used up.</summary>
    IObject CopyOf(IObject thing)
    {
        var copy = iSystem.Spawn(thing, thing.Position);
        copy.SetGUID("");
        copy.ToggleAllColliders(false);
        thing.Node.Visible = false;
        rawObj = copy;
        return copy;
    }

    Steps CookFood(Link<IObject> raw)
    {
        yield return Wait.Seconds(CookingSeconds);
        rawObj.Value?.Node.Destroy();
        raw.Value?.DestroySceneObject();
        Show(this.Produce(cookedObject, posObj.Position));
    }

    void Show(IObject dish)
    {
        dish.SetParent(this);
        dish.LocalPosition = posObj.LocalPosition;
    }
}
