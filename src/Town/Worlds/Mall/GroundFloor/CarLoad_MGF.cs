using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Ways;

namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>
/// A toy car that drives off with what is put into it. A tap opens its door, the next one shuts it and sends the car on its way, and so
/// does the third toy. It comes back empty, as another car, and honks; the toys are at their old places again.
/// </summary>
public sealed class CarLoad_MGF : IOTapTarget, IShuts, IRunsUntilStopped
{
    const int MostToys = 3;
    const float ClosingSeconds = 0.5f, SecondsToLeave = 0.5f, DrivingSeconds = 3, SecondsAway = 4, Speed = 5, SizeOfLoad = 0.8f;
    const string DoorKey = "taps", BodyKey = "car";

    /// <summary>Where toys stand in it.</summary>
    [Own] public List<Node> slots = [];

    /// <summary>
    /// The cars, of which one is there at a time, each with the clips "anim0" (shut), "anim1" (opens), "anim2" (shuts) and "anim3" (off it
    /// goes).
    /// </summary>
    [Own] public List<Node> animatedCar = [];

    /// <summary>What is put into it hangs under this node, whose shape cuts it.</summary>
    [Own] public SpriteMask hold = null!;

    /// <summary>On its way it is seen only inside this, as before a garage.</summary>
    public Link<SpriteMask> road;

    /// <summary>Heard when it leaves, when its door moves, and when it is back.</summary>
    [SoundKey] public string? carStart, carDoorClose, carDoorOpen, carHorn;

    readonly Links<IObject> items = new();

    /// <summary>0 while the door is shut, 1 while it is open.</summary>
    int Taps;

    int carCounter;
    [Own] MaskedParts load = null!, onRoad = null!;
    [Own] Compartment inside = null!;
    TimedTask? drive;
    float wayFromHome;

    public override Aim Aim => Aim.At;

    bool IShuts.IsShut => Taps == 0;

    /// <summary>From the moment in which its door shuts.</summary>
    bool IsDriving => drive is { IsRunning: true };

    int loads => items.Count;

    Animator? thisAnim => animatedCar.ElementAtOrDefault(carCounter)?.Get<Animator>();

    public override void Init()
    {
        base.Init();
        id = ID.LUGGAGECARRIER;
        load = new(hold, part => part.IsWithin(hold.Node));
        onRoad = new(road.Value ?? hold, part => IsDriving && part.IsWithin(Node));
        (inside = hold.Node.GetOrAddComponent<Compartment>()).Door = new(this);
        Reset();
    }

    /// <summary>Another car, or the same again, with its door shut.</summary>
    public void Reset() => Show(Stage.Random.Next(animatedCar.Count), taps: 0);

    public override void IUpdate()
    {
        base.IUpdate();
        load.Update();
        onRoad.Update();
    }

    /// <summary>Nothing happens while it is on its way.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsDriving) return true;
        if (Taps == 0)
        {
            SetDoor(1);
            iSystem.Audio.PlayOneShot(carDoorOpen);
        }
        else if (loads > 0) drive = Run(StartCar());
        else
        {
            SetDoor(0);
            thisAnim?.Play("anim2");
            iSystem.Audio.PlayOneShot(carDoorClose);
        }
        return true;
    }

    /// <summary>People and animals stay here, and so does whatever they sit in.</summary>
    public override bool Suits(IObject thing) => thing.Passengers().Count == 0;

    /// <summary>What is let go on the shut or the full car comes down before it.</summary>
    public override bool Accepts(IObject thing) => Taps == 1 && loads < MostToys && !IsDriving && IsMeant(thing);

    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) && IsMeant(thing);

    protected override void Receive(IObject thing) => loading(thing);

    public override void PutBack(IObject thing)
    {
        Stow(thing);
        thing.LocalScale = new(SizeOfLoad);
    }

    /// <summary>Puts it in, to a free place, and with the third toy the car leaves.</summary>
    public void loading(IObject thing)
    {
        var free = slots.FindAll(slot => !items.Any(other => Math.Abs(other.PlaceAtRest.X - slot.Position.X) < Collider.Slack));
        Stow(thing);
        if ((free.Count > 0 ? free : slots) is { Count: > 0 } places)
        {
            // A toy that is only tapped stays where it is.
            var slot = thing.IsOnlyTouched ? places.MinBy(place => Math.Abs(place.Position.X - thing.Position.X))! : places.GetRandomElement();
            thing.MoveTo(PlaceIn(slot, thing), isLocal: true);
        }
        thing.LocalScaleLerped = new(SizeOfLoad);
        if (loads == MostToys) drive = Run(StartCar());
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject thing && items.Remove(thing)) thing.LocalScale = Vector2.One;
    }

    void IRunsUntilStopped.Stop() => drive?.Stop();

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        var saved = base.ToJSON(node).WithChildren(this, hold.Node, placesToo: true);
        (saved[DoorKey], saved[BodyKey]) = (IsDriving ? 0 : Taps, carCounter);
        return saved;
    }

    public override void FromJSON(JsonNode? node)
    {
        Show((int)(node.Number(BodyKey) ?? carCounter), (int)(node.Number(DoorKey) ?? 0));
        thisAnim?.SkipToEnd();
        foreach (var item in node.Items("children")) this.RestoreItem(item, hold.Node, PutBack);
        inside.SetOpen(Taps == 1);
    }

    protected override void Check(SettingsCheck check)
    {
        foreach (var car in animatedCar) check.NeedsClip(nameof(animatedCar), car.Get<Animator>(), "anim0", "anim1", "anim2", "anim3");
    }

    /// <summary>The finger is on it, or the middle of what it carries: what stands on the floor before it is not meant.</summary>
    bool IsMeant(IObject thing) =>
        thing.HeldAt is { } finger && (IsOverlapPoint(finger) || IsOverlapPoint(thing.InteracteeCollider.Bounds.Centre));

    /// <summary>Where a thing's pivot goes, so that it stands there with its foot.</summary>
    Vector3 PlaceIn(Node slot, IObject thing)
    {
        var place = hold.Node.ToLocal(slot.Position);
        return place.SetY(place.Y - thing.MainCollider.shape.Bounds.Bottom * SizeOfLoad);
    }

    void Stow(IObject thing)
    {
        thing.SetParent(this, hold.Node);
        items.Add(thing);
        load.Cover(thing.Node);
    }

    void Show(int car, int taps)
    {
        carCounter = Math.Clamp(car, 0, Math.Max(0, animatedCar.Count - 1));
        foreach (var (place, body) in animatedCar.Index()) body.SetActive(place == carCounter);
        SetDoor(taps);
    }

    void SetDoor(int taps)
    {
        Taps = taps;
        thisAnim?.Play($"anim{taps}");
        inside.SetOpen(taps == 1);
    }

    /// <summary>However it ends, it stands at home again.</summary>
    Steps StartCar()
    {
        try
        {
            inside.SetOpen(false);
            thisAnim?.Play("anim2");
            yield return Wait.Seconds(ClosingSeconds);
            LetToysGo();
            thisAnim?.Play("anim3");
            ToggleAllColliders(false);
            onRoad.Cover(Node);
            iSystem.Audio.PlayOneShot(carStart);
            iSystem.Audio.PlayOneShot(carDoorClose);
            yield return Wait.Seconds(SecondsToLeave);
            yield return Wait.For(Drive(-Speed));
            yield return Wait.Seconds(SecondsAway);
            Reset();
            yield return Wait.For(Drive(Speed));
            iSystem.Audio.PlayOneShot(carHorn);
        }
        finally
        {
            Roll(-wayFromHome);
            if (Taps != 0) Reset();
            ToggleAllColliders(true);
        }
    }

    /// <summary>By the time that the car is back, they are where they began.</summary>
    void LetToysGo()
    {
        IObject[] toys = [.. items];
        items.Clear();
        foreach (var toy in toys)
        {
            toy.SetParent(null);
            toy.LocalScale = Vector2.One;
            // The shut door had put it out of reach.
            toy.ToggleAllColliders(true);
            this.Swallow(toy);
        }
    }

    Steps Drive(float speed)
    {
        Get<RollingWheels>()?.Sound();
        for (float seconds = 0; seconds < DrivingSeconds; seconds += Stage.TickSeconds)
        {
            Roll(speed * Stage.TickSeconds);
            yield return Wait.Frame;
        }
    }

    void Roll(float way)
    {
        wayFromHome += way;
        GroundShadow.Roll(Node, way);
    }
}
