using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Plants;

/// <summary>A tractor. Driven over a plant that bears, it drops a basket behind itself, and the fruit flies in. It has a seat.</summary>
public sealed class IOTractor : ReachingTool
{
    const float WayBeforeTurning = 0.5f, SecondsUntilBasket = 0.2f, SecondsUntilFruit = 0.1f, FlightStep = 0.05f, Scatter = 0.2f;
    const int MostEmptyBaskets = 3;
    const string TurnedKey = "turned";

    /// <summary>Whoever drives sits here.</summary>
    [Own] public IObject chair = null!;

    /// <summary>Smoke, while it drives.</summary>
    [Own] public Particles? smokeEffect;

    /// <summary>How it is drawn.</summary>
    public bool isPointingRight;

    /// <summary>What it drops for each harvest.</summary>
    public Template basket = null!;

    /// <summary>Heard while it drives.</summary>
    public AudioObject TractorEngineSound = new();

    bool isDrawnPointingRight;
    Vector3 oldpos;
    TimedTask? harvest;

    [field: Own]
    Animator? animator => field ??= Get<Animator>();

    AudioSource audioS => Node.GetOrAddComponent<AudioSource>();

    public override void Init()
    {
        base.Init();
        id = ID.TRACTOR_HARVEST;
        onReleaseFilter.AddInteractors(ID.SEED, ID.GROWABLE);
        onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND);
        (oldpos, isDrawnPointingRight) = (Position, isPointingRight);
        Drive(false);
    }

    public override void OnSelected()
    {
        oldpos = Position;
        TractorEngineSound.PlayOn(audioS, iSystem.Audio);
        Drive(true);
        base.OnSelected();
        Face();
    }

    public override void OnReleased()
    {
        audioS.Stop();
        Drive(false);
        base.OnReleased();
    }

    /// <summary>It turns only under a finger: a shelf onto which it glides has made room for it as it is.</summary>
    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        float way = position.X - oldpos.X;
        if (IsSelected && Math.Abs(way) > WayBeforeTurning)
        {
            oldpos = position;
            if (way > 0 != isPointingRight) Turn();
        }
        return base.OnPositionUpdate(position);
    }

    /// <summary>A plant has the kind of a log and of a toddler.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not (IObject and IGrowable { GrowthCompleted: true }) || harvest is { IsRunning: true })
            return base.OnHoverEnter(interactor);
        harvest = Run(Harvest((IObject)interactor));
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = chair.ToJSON() is { } seat ? new JsonArray(seat) : new JsonArray();
        if (LocalScale.X < 0) node[TurnedKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Flag(TurnedKey)) Turn();
        chair.SetISystem(iSystem);
        if (node.Items("children").FirstOrDefault() is { } seat) chair.FromJSON(seat);
    }

    void Turn()
    {
        isPointingRight = !isPointingRight;
        Face();
    }

    /// <summary>At its full size, whatever holder it has just left.</summary>
    void Face() => LocalScale = new(isPointingRight == isDrawnPointingRight ? 1 : -1, 1);

    void Drive(bool isDriving)
    {
        if (smokeEffect != null) smokeEffect.playing = isDriving;
        animator?.Play(isDriving ? "anim1" : "anim0");
    }

    Steps Harvest(Link<IObject> ripe)
    {
        var place = Position.SetX(InteracteeCollider.Bounds.Centre.X);
        yield return Wait.Seconds(SecondsUntilBasket);
        PutAwayOldBaskets();
        Link<IObject> filled = this.Produce(basket, place);
        // Before the patch, so that it hides nothing of what grows there.
        if (ripe.Value?.Parent is { } patch)
            filled.Value!.Position = filled.Value.PositionAfterSettingBottom(patch.Bottom - filled.Value.Height);
        filled.Value!.OnReleased();
        yield return Wait.Seconds(SecondsUntilFruit);
        foreach (var fruit in (ripe.Value as IGrowable)?.GetEatableOutput().ConvertAll(fruit => new Link<IObject>(fruit)) ?? [])
        {
            yield return Wait.Frame;
            if (fruit.Value is not { } piece || piece.Parent != ripe.Value) continue;
            piece.SetParent(null);
            var goal = (filled.Value?.Position ?? place) + new Vector3(Stage.RandomBetween(-Scatter, Scatter), 0.5f, -1);
            piece.MoveTo(goal, new(Easing.Linear, FlightStep) { OnFinish = OnFruitsMoved });
        }

        void OnFruitsMoved(IObject piece)
        {
            if (filled.Value?.OnHandleInteractee(piece) != true) piece.OnReleased();
        }
    }

    /// <summary>Empty ones that nobody took would fill the field in the end.</summary>
    void PutAwayOldBaskets()
    {
        var empty = iSystem.Things.FindAll(thing => thing.PrefabGuid == basket.Guid
            && thing is IOBasket { IsSelected: false, Parent: null, Child.Count: 0 });
        if (empty.Count >= MostEmptyBaskets) empty[0].DestroySceneObject();
    }
}
