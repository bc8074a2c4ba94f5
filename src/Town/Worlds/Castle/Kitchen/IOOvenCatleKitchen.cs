using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Castle.Kitchen;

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
