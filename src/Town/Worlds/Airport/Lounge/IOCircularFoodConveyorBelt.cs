using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Airport.Lounge;

/// <summary>A ring on which dishes go round and round. When the last has been taken, new ones come, one after the other.</summary>
public sealed class IOCircularFoodConveyorBelt : IOTapTarget
{
    const float SecondsEmpty = 3, SecondsBetween = 2, BoardingStep = 0.1f, NearerBelow = 0.05f, NearMiss = 1.2f;

    /// <summary>The steps in which a free place is sought.</summary>
    const float Step = 0.1f;

    /// <summary>Where new dishes appear. Its depth is that of all on the ring; those lower down are a little nearer.</summary>
    [Own] public Node spawnPos = null!;

    /// <summary>The ring, for the foot of each dish.</summary>
    [Own] public BezierPath pathToFollow = null!;

    /// <summary>The way in a second.</summary>
    [Span] public float followSpeed = 1;

    /// <summary>What it serves, in this order.</summary>
    public List<Template> foodList = [];

    /// <summary>Heard when a dish appears.</summary>
    [SoundKey] public string? serveSound;

    [Own] readonly List<Rider> riders = [];
    TimedTask? refilling;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.CONVEYOR_BELT;
    }

    public override bool Suits(IObject thing) => thing is IOEatable;

    /// <summary>
    /// The dishes go on while a small finger comes down. One that only just misses has the dish, and does not pull the room away.
    /// </summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        var dishes = riders.Select(rider => rider.Dish.Value).OfType<IObject>();
        var touched = dishes.Where(dish => WayTo(dish) < NearMiss).MinBy(WayTo);
        return touched?.OnPointerDown(point, pointerId) ?? base.OnPointerDown(point, pointerId);

        float WayTo(IObject dish) => Vector2.Distance(dish.MainCollider.Bounds.Centre, point);
    }

    /// <summary>One step for each dish that has come down onto the ring.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        for (int i = riders.Count - 1; i >= 0; i--)
        {
            if (riders[i].Dish.Value is not { } dish) riders.RemoveAt(i);
            else if (!dish.IsMoving)
            {
                riders[i] = riders[i] with { Distance = (riders[i].Distance + followSpeed * Stage.TickSeconds) % pathToFollow.Length };
                dish.Node.Position = PlaceOf(riders[i]);
            }
        }
        if (riders.Count == 0 && refilling is not { IsRunning: true }) refilling = Run(SpawnAllFoodItem());
    }

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        var places = riders.ConvertAll(rider => (rider.Dish.Value, (int)(rider.Distance / Step)));
        int free = Ring.PlaceOfNewest(places, (int)(pathToFollow.Length / Step), place => pathToFollow.PointAt(place * Step));
        riders[^1] = riders[^1] with { Distance = free * Step };
        thing.MoveTo(PlaceOf(riders[^1]), new(Easing.Linear, BoardingStep));
    }

    /// <summary>It joins the others at the nearest place on the ring.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        float foot = thing.FinalBox.Bottom;
        riders.Add(new(thing, pathToFollow.DistanceNearest(thing.Position.AsVector2() + new Vector2(0, foot)), foot));
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        riders.RemoveAll(rider => rider.Dish.Value == child);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    Steps SpawnAllFoodItem()
    {
        yield return Wait.Seconds(SecondsEmpty);
        if (riders.Count > 0) yield break;
        foreach (var dish in foodList)
        {
            SpawnEatableObject(dish);
            yield return Wait.Seconds(SecondsBetween);
        }
    }

    void SpawnEatableObject(Template template)
    {
        this.MakeRoomForFood(template);
        iSystem.Audio.PlayOneShot(serveSound);
        var dish = this.Produce(template, spawnPos.Position);
        OnHandleInteractee(dish);
        dish.Squash(-1.5f);
    }

    Vector3 PlaceOf(Rider rider)
    {
        var place = pathToFollow.PointAt(rider.Distance);
        return new(place.X, place.Y - rider.Foot, spawnPos.Position.Z + (place.Y - spawnPos.Position.Y) * NearerBelow);
    }

    /// <param name="Foot">How far above its own place it stands; mostly less than nothing.</param>
    readonly record struct Rider(Link<IObject> Dish, float Distance, float Foot);
}
