using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Arcade;

/// <summary>
/// A car to dress up. At a tap on a bare one the next model stands there. One that has wheels or stickers only hoots, and its podium's
/// button changes it: then the next model is bare, and whatever stuck to the one before is back where it came from. Each of its
/// "States" is a model.
/// </summary>
public sealed class ChangeCar : IOSimpleTap
{
    /// <summary>Where the front and back wheels of each model go.</summary>
    [Own] public List<Node> Frontwheels = [], Backwheels = [];

    /// <summary>Heard at a tap that leaves it as it is.</summary>
    [SoundKey] public string? hootSound;

    [Own] ChangeWheels? wheels;

    /// <summary>The model that is shown.</summary>
    Node? Model => States.ElementAtOrDefault(currentState);

    List<DecorativeCar> Stickers => Model?.GetAllBelow<DecorativeCar>().ToList() ?? [];

    public override void Init()
    {
        isStatic = true;
        wheels = iSystem.Node.GetBelow<ChangeWheels>(includeInactive: true);
        base.Init();
    }

    /// <summary>A tap on what sticks to it, or on who sits in it, is meant for them.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Node.HasThingAt(point)) return false;
        if (wheels is { AreOn: true } || Stickers.Any(places => places.Child.Any()))
        {
            iSystem.Audio.PlayOneShot(hootSound);
            Squash(-2);
        }
        else ChangeModel();
        return true;
    }

    /// <summary>Whatever it wears.</summary>
    public void ChangeModel()
    {
        foreach (var places in Stickers) places.TakeOff();
        wheels?.Reset();
        base.OnTap(Position.AsVector2(), 0);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Frontwheels.Count != States.Count || Backwheels.Count != States.Count)
            check.Mistake(nameof(Frontwheels),
                $"every one of its {States.Count} models needs a place for its front and for its back wheel");
    }
}

/// <summary>The button that puts the next pair of wheels onto the car.</summary>
public sealed class ChangeWheels : IOSimpleTap
{
    const string Shown = "wheels";

    /// <summary>The car; left out, the one that it is part of.</summary>
    [Own] public ChangeCar? car;

    /// <summary>Its front and back wheels, one of each for every kind.</summary>
    [Own] public List<Node> wheel1 = [], wheel2 = [];

    /// <summary>Heard when they are on.</summary>
    [SoundKey] public string? wheelSound;

    int? shown;

    /// <summary>The car has wheels.</summary>
    public bool AreOn => shown != null;

    public override void Init()
    {
        isStatic = true;
        car ??= Node.GetAbove<ChangeCar>();
        totalStates = wheel1.Count;
        ShowOnly(null);
        base.Init();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        ShowOnly(currentState);
        currentState = (currentState + 1) % totalStates;
        iSystem.Audio.PlayOneShot(wheelSound);
        Squash(-2.5f);
        return true;
    }

    /// <summary>Takes the wheels off, and begins with the first again.</summary>
    public void Reset()
    {
        ShowOnly(null);
        currentState = 0;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (shown is { } kind) node[Shown] = kind;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Number(Shown) is { } kind && kind >= 0 && kind < totalStates) ShowOnly((int)kind);
    }

    protected override void Check(SettingsCheck check)
    {
        if (wheel1.Count == 0 || wheel1.Count != wheel2.Count)
            check.Mistake(nameof(wheel1), "every front wheel needs a back wheel: \"wheel1\" and \"wheel2\" name as many");
    }

    void ShowOnly(int? kind)
    {
        shown = kind;
        Fit(wheel1, car?.Frontwheels);
        Fit(wheel2, car?.Backwheels);
    }

    void Fit(List<Node> wheels, List<Node>? places)
    {
        foreach (var (kind, wheel) in wheels.Index())
        {
            wheel.Show(kind == shown);
            if (kind == shown && places?.ElementAtOrDefault(car!.CurrentState) is { } place)
                wheel.Position = place.Position.SetZ(wheel.Position.Z);
        }
    }
}

/// <summary>A model's body, with places for notes, flowers and balloons.</summary>
public sealed class DecorativeCar : StickyPlaces
{
    /// <summary>The places, in the order in which they fill.</summary>
    [Own] public List<Node> slots_on_car = [];

    /// <summary>Heard whenever something is to stick to it, also when there is no place left.</summary>
    [SoundKey] public string? attachSound = "flower balloon sticking";

    protected override List<Node> Places => slots_on_car;

    public override void Init()
    {
        base.Init();
        id = ID.CAR;
        onReleaseFilter.AddInteractors(ID.STICKYNOTES, ID.FLOWER, ID.BALLOON);
    }

    public override bool Suits(IObject thing) => thing.id is ID.STICKYNOTES or ID.FLOWER or ID.BALLOON;

    public override bool Accepts(IObject thing) => FreePlace != null;

    protected override void Receive(IObject thing)
    {
        iSystem.Audio.PlayOneShot(attachSound);
        Stick(thing, FreePlace);
    }

    public override void PutBack(IObject thing) => Stick(thing, FreePlace, atOnce: true);

    public override void ShowRefusal()
    {
        iSystem.Audio.PlayOneShot(attachSound);
        base.ShowRefusal();
    }

    /// <summary>All that sticks to it falls down again where it came from; what a machine has made is gone.</summary>
    public void TakeOff()
    {
        foreach (var thing in Child.ToList())
        {
            thing.SetParent(null);
            if (thing is IOSimple { respawnable: false }) thing.DestroySceneObject();
            // One that was found here when the room opened knows no other place, and would stick again.
            else if (thing is not StickyNotes { pos: var home } || MainCollider.Bounds.Contains(home.AsVector2()))
                this.LetFallBefore(thing);
            else
            {
                thing.Position = home;
                thing.OnReleased();
            }
        }
    }
}
