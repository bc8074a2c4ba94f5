using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;
using Wuvi.Kit.Food.Ingredients;

namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// An oven that stands open. It shuts by itself on what is put in, bakes it before the child's eyes, and opens again with a bell.
/// </summary>
public sealed class Oven_Gk : IObject, IShuts
{
    const float DishSeconds = 5, SecondsToBell = 1, Step = 0.01f;

    /// <summary>The door. It shuts with the clip "anim0" and opens with "anim1".</summary>
    [Own] public Animator doorAnim = null!;

    /// <summary>The inside, in which one food sits on its lower edge.</summary>
    [Own] public Node childSlot = null!;

    /// <summary>Heard when all is done.</summary>
    [SoundKey] public string? cookedSound;

    /// <summary>How bright plain food still is when it is done, 0 to 1.</summary>
    public float cookedRGBValue = 0.75f;

    /// <summary>Seconds from one step of its browning to the next.</summary>
    public float waitForSec = 0.12f;

    TimedTask? baking;

    /// <summary>The dish that is inside.</summary>
    public CookedFood_Gk? item => Inside as CookedFood_Gk;

    /// <summary>Any other thing that is inside.</summary>
    public IObject? sItem => Inside is CookedFood_Gk ? null : Inside;

    /// <summary>Through it a finger gets at the food. It rests while the door is shut.</summary>
    public Collider closeCollider => childSlot.GetOrAddComponent<Collider>();

    public override bool IsHolder => true;

    public override bool IsAtRest => base.IsAtRest && !IsShut;

    public override Aim Aim => Aim.Into;

    public bool IsShut { get; private set; }

    IObject? Inside => childSlot.HeldObjects().FirstOrDefault();

    public override void Init()
    {
        id = ID.COOKING_POT;
        childSlot.GetOrAddComponent<Compartment>().Door = this;
        SetShut(false);
    }

    /// <summary>It rattles, and a shut one cannot be opened too soon.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsShut) return false;
        doorAnim.RestartIfItHas("tapped");
        return true;
    }

    /// <summary>A burger is done already.</summary>
    public override bool Suits(IObject thing) => thing is not IOBurger;

    public override bool Accepts(IObject thing) => Inside == null && !thing.ComesBackRaw();

    /// <summary>It says no to a burger, too.</summary>
    public override bool SeemsToTake(IObject thing) => thing.onReleaseFilter.IsMatch(id);

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this, childSlot);
        thing.LocalRotationLerped = 0;
        thing.LocalScaleLerped = thing.ScaleToFit(this);
        thing.MoveTo(SeatOf(thing), isLocal: true);
        if (!thing.IsComingBack) Bake();
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this, childSlot);
        (thing.LocalRotation, thing.LocalScale) = (0, thing.ScaleToFit(this));
        thing.LocalPosition = SeatOf(thing);
    }

    /// <summary>Whatever comes in is made to fit, also what raw food has turned into.</summary>
    public override void OnChildAttached(IEntity child)
    {
        if (child is IObject thing) thing.LocalScaleLerped = thing.ScaleToFit(this);
    }

    public override void OnChildRemoved(IEntity child)
    {
        (child as IObject)?.LocalScaleLerped = Vector2.One;
        base.OnChildRemoved(child);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(Inside);
        if (Inside != null && !IsShut) node?["isDone"] = true;
        return node;
    }

    /// <summary>What was baking when the room was left goes on. What had come back fresh into the open oven stays so.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is not { } saved) return;
        this.RestoreItem(saved, childSlot, PutBack);
        if (node.Flag("isDone")) return;
        if (item is { IsCooked: false } || (sItem is IOEatable food && food.Brown.R > cookedRGBValue)) Bake();
    }

    void Bake() => RunAnew(ref baking, item != null ? Cooking() : SimpleCooking());

    Steps Cooking()
    {
        SetShut(true);
        yield return Wait.Seconds(DishSeconds);
        item?.IsCooked = true;
        yield return Wait.For(Serve());
    }

    /// <summary>Raw food turns into its cooked form on the way, and that browns in its turn.</summary>
    Steps SimpleCooking()
    {
        SetShut(true);
        yield return Wait.Seconds(SecondsToBell);
        while (sItem is IOEatable food && food.Brown.R > cookedRGBValue)
        {
            food.DarkenTo(food.Brown.R - Step);
            yield return Wait.Seconds(waitForSec);
        }
        yield return Wait.For(Serve());
    }

    /// <summary>What raw food has turned into may have another middle than that had.</summary>
    Steps Serve()
    {
        if (Inside is { } done) done.LocalPosition = SeatOf(done);
        SetShut(false);
        yield return Wait.Seconds(SecondsToBell);
        iSystem.Audio.PlayOneShot(cookedSound);
    }

    void SetShut(bool shut)
    {
        IsShut = shut;
        doorAnim.Play(shut ? "anim0" : "anim1");
        childSlot.Get<Compartment>()!.SetOpen(!shut);
    }

    Vector3 SeatOf(IObject thing)
    {
        var box = thing.MainCollider.shape.Bounds;
        float size = thing.ScaleToFit(this).Y;
        return new(-box.Centre.X * size, -box.Bottom * size, -Units.LayerDepth / 2);
    }
}
