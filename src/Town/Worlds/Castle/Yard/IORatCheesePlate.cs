using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Castle.Yard;

/// <summary>
/// A plate by the water, where a rat lives. Whoever puts food on it sees a boat come and the rat leap, take the food and sail away. The
/// rat's clips are "anim0" for waiting, "anim1" for the visit, which calls <see cref="OnRemoveegg"/> at its end, and "anim2" for leaving.
/// </summary>
public sealed class IORatCheesePlate : IOTapTarget
{
    const float BeforeBoat = 0.1f, UntilFirstJump = 1.9f, UntilSecondJump = 2.3f, UntilLeaving = 1.9f;

    /// <summary>The rat that comes for the food.</summary>
    [Own] public Animator ratanim = null!;

    /// <summary>Where the boat is made, and what carries it.</summary>
    [Own] public Node spawnpos = null!;

    /// <summary>The boat in which the rat sails.</summary>
    public Template instantiateobj = null!;

    /// <summary>What the rat has in its paws.</summary>
    [Own] public SpriteRenderer paws = null!;

    /// <summary>Where the food's lower edge rests.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>Heard when the boat comes and when it leaves, and at each leap.</summary>
    [SoundKey] public string? boatcomeing, boatgoing, mousejump;

    readonly Links<IObject> served = new();
    Link<Node> spawnobj;
    TimedTask? visit;

    public override Aim Aim => Aim.At;

    public override bool IsAtRest => base.IsAtRest && served.Count == 0;

    public override void Init()
    {
        base.Init();
        id = ID.EATABLE;
        ratanim.Play("anim0");
        Log.Info($"Boatsound {boatcomeing} {boatgoing} {mousejump}");
    }

    /// <summary>The rat would like something on its plate.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.Rattle();
        return true;
    }

    public override bool Suits(IObject thing) => thing.id == ID.EATABLE;

    /// <summary>It says no to simple food, which the rat does not like.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing);

    /// <summary>Eaten, it lies before the plate if it was found on it.</summary>
    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    /// <summary>What comes while the rat is there waits for it to come again. So does what is found on the plate tomorrow.</summary>
    protected override void Receive(IObject thing)
    {
        Log.Info("Cheese detected");
        served.Add(thing);
        thing.SetParent(this);
        thing.LocalRotation = 0;
        thing.TouchCollider.Enabled = false;
        var place = restPoint + (thing.Position.Y - thing.Bottom) * Vector3.UnitY - served.Count * 0.01f * Vector3.UnitZ;
        thing.MoveTo(place, isLocal: true);
        if (visit is not { IsRunning: true }) visit = Run(Visits());
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject food) served.Remove(food);
    }

    /// <summary>For the rat's clip: 1 lets it sail away.</summary>
    public bool OnRemoveegg(int leaves)
    {
        if (leaves != 1) return false;
        ratanim.Play("anim2");
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        node["children"] = served.ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    Steps Visits()
    {
        while (served.Count > 0)
        {
            yield return Wait.For(Visit());
            ratanim.Play("anim0");
        }
    }

    Steps Visit()
    {
        iSystem.Audio.PlayOneShot(boatcomeing);
        ratanim.Restart("anim1");
        try
        {
            yield return Wait.Seconds(BeforeBoat);
            spawnobj = instantiateobj.Instantiate(spawnpos, spawnpos.Position);
            yield return Wait.Seconds(UntilFirstJump);
            iSystem.Audio.PlayOneShot(mousejump);
            yield return Wait.Seconds(UntilSecondJump);
            iSystem.Audio.PlayOneShot(mousejump);
            TakeFood();
            yield return Wait.Seconds(UntilLeaving);
            iSystem.Audio.PlayOneShot(boatgoing);
            while (ratanim is not { CurrentClip: "anim2", HasEnded: true }) yield return Wait.Frame;
        }
        finally
        {
            spawnobj.Value?.Destroy();
            paws.Node.Show(false);
        }
    }

    /// <summary>The rat has a picture of it. The food itself is used up, like all that is eaten.</summary>
    void TakeFood()
    {
        if (served.FirstOrDefault() is not { } food) return;
        paws.sprite = (food as IOSimple)?.GetSprite();
        paws.Node.Show(true);
        food.TouchCollider.Enabled = true;
        served.Remove(food);
        this.Swallow(food);
    }
}
