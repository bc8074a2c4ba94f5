using Wuvi.Kit.Food;

namespace Wuvi.Kit.Cooking;

/// <summary>A place on a grill for one food, which darkens step by step.</summary>
public sealed class IOFoodCooker : IOTapTarget, IHeated
{
    const float Step = 0.01f;

    /// <summary>Where the food lies; a third number is its depth.</summary>
    [Place] public Vector3 foodPlacedPos = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>How bright the food still is when it is done, 0 to 1.</summary>
    public float cookedRGBValue = 0.6f;

    /// <summary>Seconds from one step to the next.</summary>
    public float waitForSec = 0.1f;

    /// <summary>Shrinks a food that is larger than its place.</summary>
    public bool scaleAfterHandle;

    /// <summary>Comes out while it cooks, and fades when the food is gone.</summary>
    [Own] public Particles? fireParticle;

    /// <summary>Left out, the fire burns whenever there is food.</summary>
    [Own] public IOFireKnob? knob;

    TimedTask? cooking;

    public IOEatable? child => Node.HeldObjects().OfType<IOEatable>().FirstOrDefault();

    public bool NeedsFire => child != null;

    /// <summary>There is no fire under it, whatever its knob says.</summary>
    public bool IsCold { get; set; }

    public override bool IsHolder => !IsCold;

    public override Aim Aim => Aim.Into;

    public override bool KeepsTheTouched => true;

    public override void Init()
    {
        id = ID.FOOD_COOKER;
        fireParticle?.playing = false;
        knob?.Heat(this);
    }

    public override bool Suits(IObject thing) => thing is IOEatable;

    public override bool Accepts(IObject thing) => child == null && (knob is { Burns: false } || !thing.ComesBackRaw());

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalRotationLerped = 0;
        thing.MoveTo(SeatOf(thing), isLocal: true);
        if (!thing.IsComingBack) knob?.Light();
        FollowFire();
    }

    public override void OnChildAttached(IEntity child)
    {
        if (scaleAfterHandle && child is IObject food) HandleScaling(food);
    }

    public void HandleScaling(IObject interactee) => interactee.LocalScaleLerped = interactee.ScaleToFit(this);

    public void FollowFire()
    {
        if (IsCold || knob is { Burns: false }) StopCooking();
        else if (child is { } food) CookFoodItem(food);
    }

    public void CookFoodItem(IOEatable food) => RunAnew(ref cooking, StartCooking(food));

    /// <summary>The food stays as dark as it is, and the fire burns down.</summary>
    public void StopCooking()
    {
        cooking?.Stop();
        cooking = null;
        fireParticle?.playing = false;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        StopCooking();
        // One that it has turned into may lie there already.
        if (NeedsFire) FollowFire();
        else knob?.GoOutIfUnused();
        (leaver as IObject)?.LocalScaleLerped = Vector2.One;
        base.OnChildRemoved(leaver);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(child);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is { } item) this.RestoreItem(item, Node, PutBack);
    }

    Steps StartCooking(Link<IOEatable> food)
    {
        fireParticle?.playing = true;
        while (food.Value is { } thing && thing.Brown.R > cookedRGBValue)
        {
            thing.DarkenTo(thing.Brown.R - Step);
            yield return Wait.Seconds(waitForSec);
        }
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        if (scaleAfterHandle) thing.LocalScale = thing.ScaleToFit(this);
        thing.LocalRotation = 0;
        thing.LocalPosition = SeatOf(thing);
        FollowFire();
    }

    Vector3 SeatOf(IObject thing)
    {
        float size = scaleAfterHandle ? thing.ScaleToFit(this).Y : 1;
        return foodPlacedPos - thing.MainCollider.shape.Bounds.Bottom * size * Vector3.UnitY;
    }
}
