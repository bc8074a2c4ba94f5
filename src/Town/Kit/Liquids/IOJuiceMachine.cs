using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.Holders;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Paths;

namespace Wuvi.Kit.Liquids;

/// <summary>
/// Presses a fruit, and makes a bottle of its juice, which rides along a path into a basket. An <see cref="IEJuicer"/> fills glasses.
/// </summary>
public sealed class IOJuiceMachine : IOTapTarget
{
    const int Tries = 8;
    const float PressingSeconds = 1, BasketHeight = 0.5f, Scatter = 0.35f;

    static readonly LerpFunction intoChamber = new(Easing.EaseInQuad, 0.1f);

    /// <summary>Its "anim1" shows the pressing.</summary>
    [Own] public Animator? conveyorAnimation;

    /// <summary>Its "anim1" shows the pull that starts it.</summary>
    [Own] public Animator? leverAnimation;

    /// <summary>The way that the bottles take.</summary>
    [Own] public IOPath pathToFollow = null!;

    /// <summary>It presses at once what is put in, and answers no taps.</summary>
    public bool isAutomatic;

    /// <summary>The bottles, one for each kind of fruit.</summary>
    public List<Template> bottles = [];

    /// <summary>Where the bottles go at the end of their way; left out, they stay there.</summary>
    [Own] public IObject? basket;

    /// <summary>Has the juice's colour.</summary>
    [Own] public SpriteRenderer juiceSprite = null!;

    /// <summary>Where the fruit waits inside; a third number is its depth.</summary>
    [Place] public Vector3 lerpPos;

    /// <summary>What flies about while it presses.</summary>
    [Own] public Particles? particleEffect;

    /// <summary>Heard while it presses.</summary>
    [SoundKey] public string? JuicerSound;

    int pressing;

    public override bool IsAtRest => base.IsAtRest && pressing == 0;

    public override Aim Aim => Aim.Into;

    /// <summary>What is pressed next: the last that was put in.</summary>
    public IOEatableItem? food => Node.HeldObjects().OfType<IOEatableItem>().LastOrDefault();

    /// <summary>The colour of the last juice.</summary>
    public Tint liquidColor { get; private set; } = Tint.White;

    public override void Init()
    {
        base.Init();
        id = ID.JUICE_MACHINE;
        if (basket != null) pathToFollow.OnPathCompleted += HandleWithBasketOnPathEnd;
    }

    public override bool Suits(IObject thing) => thing is IOEatableItem;

    /// <summary>What comes back to its place behind the machine was not put in.</summary>
    public override bool Accepts(IObject thing) => thing is not IOFruits { isMuddy: true } && !thing.IsComingBack;

    public override bool IsReachedBy(IObject thing) => base.IsReachedBy(thing) && thing.IsAimedAt(this);

    /// <summary>It says no to all other food.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IFood;

    protected override void Receive(IObject thing)
    {
        var fruit = (IOEatableItem)thing;
        fruit.SetParent(this);
        fruit.LocalRotationLerped = 0;
        fruit.LocalScaleLerped = FitInside(fruit);
        fruit.MoveTo(SeatOf(fruit), intoChamber, isLocal: true);
        if (isAutomatic) StartJuicer(fruit);
    }

    /// <summary>Empty it shakes, and the tap goes on to what stands behind it.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => Press();

    /// <summary>What a tap on it does; a lever may do it as well.</summary>
    public bool Press()
    {
        if (isAutomatic) return false;
        if (food is not { } fruit)
        {
            ShowRefusal();
            return false;
        }
        leverAnimation?.Restart("anim1");
        StartJuicer(fruit);
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as IObject)?.LocalScaleLerped = Vector2.One;
    }

    /// <summary>The bottle for its juice; none for what is no fruit.</summary>
    public Template? GetBottle(IObject fruit) =>
        fruit is IOFruits { fruitSelected: var kind }
            ? bottles.Find(bottle => bottle.Get<IORotatingFiller>()!.fruitSelected == kind) : null;

    /// <summary>The basket takes it where it lies, each a little beside the others.</summary>
    public void HandleWithBasketOnPathEnd(IObject bottle)
    {
        bottle.SetParent(null);
        var goal = basket!.Position + new Vector3(0, BasketHeight, 0);
        goal.X = Enumerable.Range(0, Tries).Select(_ => goal.X + Stage.RandomBetween(-Scatter, Scatter)).MaxBy(RoomAt);
        bottle.MoveTo(goal, new(Easing.Linear, 0.05f) { OnFinish = PutIntoBasket });
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChildren(this);
        if (liquidColor != Tint.White) node["juice"] = liquidColor.ToHex();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (Pouring.ParseLiquid(node.Text("juice")) is { } colour) ShowJuice(colour);
        this.RestoreChildren(node, PutBack);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        foreach (var bottle in bottles)
            if (bottle.Get<IORotatingFiller>() == null) check.Mistake(nameof(bottles), $"{bottle.Guid} is no {nameof(IORotatingFiller)}");
    }

    void StartJuicer(IOEatableItem fruit)
    {
        ShowJuice(fruit.SoupColour);
        conveyorAnimation?.Restart("anim1");
        particleEffect?.Burst(12);
        var bottle = GetBottle(fruit);
        fruit.DumpGoal = Node.ToWorld(lerpPos).AsVector2();
        fruit.OnDump();
        iSystem.Audio.PlayOneShot(JuicerSound);
        Run(FillBottle(bottle, liquidColor));
    }

    Steps FillBottle(Template? template, Tint juice)
    {
        pressing++;
        try
        {
            yield return Wait.Seconds(PressingSeconds);
        }
        finally
        {
            pressing--;
        }
        if (template == null) yield break;
        var bottle = (IORotatingFiller)this.ProduceFresh(template, new(pathToFollow.track.FirstVertex, Position.Z),
            thing => bottles.Exists(other => other.Guid == thing.PrefabGuid));
        bottle.ChangeLiquid(juice);
        pathToFollow.OnHandleInteractee(bottle);
    }

    float RoomAt(float x) =>
        basket is IOContainer { Child: var others } ? others.Select(other => Math.Abs(other.Position.X - x)).DefaultIfEmpty().Min() : 0;

    void PutIntoBasket(IObject bottle)
    {
        basket!.OnReleased();
        if (!basket.OnHandleInteractee(bottle)) bottle.OnReleased();
    }

    public override void PutBack(IObject fruit)
    {
        fruit.SetParent(this);
        (fruit.LocalScale, fruit.LocalRotation) = (FitInside(fruit), 0);
        fruit.LocalPosition = SeatOf(fruit);
    }

    void ShowJuice(Tint colour) => juiceSprite.tint = liquidColor = colour;

    /// <summary>Into the chamber that fills with juice.</summary>
    Vector2 FitInside(IObject fruit)
    {
        var excess = fruit.InteracteeCollider.shape.Size / juiceSprite.Bounds.Size;
        return new(1 / Math.Max(1, Math.Max(excess.X, excess.Y)));
    }

    Vector3 SeatOf(IObject fruit) => lerpPos - new Vector3(0, fruit.MainCollider.shape.Bounds.Bottom * FitInside(fruit).Y, 0);
}
