using Wuvi.Characters;
using Wuvi.Kit.Holders;

namespace Wuvi.Kit.Ways;

/// <summary>One carriage of a train: its seats, its door and the platform before it.</summary>
public sealed class IETrainBogie : IObject, INoticesHover
{
    const float WalkPerSecond = 3.6f, Aboard = 0.1f, FasterOut = 0.6f;

    /// <summary>The seats in the carriage.</summary>
    [Own] public List<IOChair> slots = [];

    /// <summary>The way in: where one stands before the door, then in it.</summary>
    [Own] public List<Node> paths = [];

    /// <summary>The platform before the carriage. Whoever waits there gets in.</summary>
    [Own] public IEPlatform platform = null!;

    /// <summary>The train to which it belongs; left out, the one that it is a part of.</summary>
    public Link<IETrain> train;

    /// <summary>After so many seconds the next one follows.</summary>
    public float secondsBetween = 2;

    /// <summary>The clip of somebody who walks.</summary>
    public string walk = "";

    /// <summary>Whom it has brought here.</summary>
    readonly Links<CharacterBehaviour> loadCharacters = new();

    /// <summary>The people on their way in or out.</summary>
    readonly Links<CharacterBehaviour> walking = new();

    [Own] readonly HashSet<IOChair> booked = [];

    /// <summary>Who has found no seat stays behind, and is not asked again.</summary>
    readonly Links<CharacterBehaviour> leftBehind = new();

    TimedTask? loading;

    /// <summary>On which side of the door the next one looks for a seat: at 1 on the left.</summary>
    int x = -1;

    public bool loaded { get; private set; }

    public bool unloaded { get; private set; }

    /// <summary>The places on the platform to which those whom it has brought are on their way.</summary>
    readonly List<(float Middle, float Half)> goals = [];

    /// <summary>
    /// It stands at its platform, and people can be put into it or taken out. On the way nobody can be lifted off the seat.
    /// </summary>
    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            foreach (var passenger in slots.SelectMany(seat => seat.Node.GetAllBelow<CharacterBehaviour>()))
                passenger.ToggleAllColliders(value);
        }
    } = true;

    internal IEnumerable<IOChair> FreeSeats => slots.Where(seat => !seat.ISChild() && !booked.Contains(seat));

    /// <summary>Somebody is on the way to a seat, or about to go there.</summary>
    internal bool IsBoarding => !loaded && (walking.Count > 0 || NextInLine != null);

    CharacterBehaviour? NextInLine => platform.Waiting.Except(leftBehind).Except(walking).MinBy(DistanceToDoor);

    /// <summary>A child who holds somebody may still want to put her in.</summary>
    bool IsAnybodyHeld => iSystem.Objects.Exists(someone => someone is { IsCharacter: true, IsSelected: true });

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.PORTAL, true);
        if (train.Value == null) train = Node.GetAbove<IETrain>();
        SettingIsystem();
    }

    /// <summary>
    /// The train itself gives them to people. A seat that could be hit would catch whoever is put down on the platform before it.
    /// </summary>
    public void SettingIsystem()
    {
        platform.SetISystem(iSystem);
        foreach (var seat in slots)
        {
            seat.SetISystem(iSystem);
            seat.MainCollider.Enabled = false;
        }
    }

    public override void FromJSON(JsonNode? node) => platform.SetISystem(iSystem);

    public override bool Suits(IObject thing) => thing.IsCharacter;

    public override bool Accepts(IObject thing) => Wants(thing) && SeatFor(thing) != null;

    /// <summary>Whoever the child puts into it sits down on the nearest seat.</summary>
    protected override void Receive(IObject thing) => thing.OnHandleInteractor(SeatFor(thing)!);

    public override bool SeemsToTake(IObject thing) => thing.IsCharacter && !thing.ReachesBelow(Bottom);

    bool INoticesHover.OnHoverInteractee(IObject thing) => Wants(thing);

    void INoticesHover.OnHoverInteracteeExit() { }

    /// <summary>The doors are open, and all who wait get in.</summary>
    public void EnabledInteraction()
    {
        IsOpen = true;
        loading = Run(LoadPassangers());
    }

    /// <summary>The doors are shut.</summary>
    public void DisabledInteraction()
    {
        IsOpen = false;
        loading?.Stop();
    }

    /// <summary>One after the other, also those who come onto the platform while anybody still gets into the train.</summary>
    public Steps LoadPassangers()
    {
        loaded = unloaded = false;
        leftBehind.Clear();
        yield return Wait.Seconds(secondsBetween);
        while (true)
        {
            if (NextInLine is { } next)
            {
                LoadPassanger(next);
                yield return Wait.Seconds(secondsBetween);
            }
            else if (IsBoarding || train.Value?.IsBoarding == true || IsAnybodyHeld) yield return Wait.Frame;
            else break;
        }
        loaded = true;
        train.Value?.BogieLoaded();
    }

    /// <summary>Who comes by train sits in it before it comes into sight.</summary>
    public void OnSceneLoadEnabledInteraction(IReadOnlyCollection<CharacterBehaviour> set)
    {
        IsOpen = false;
        loadCharacters.Clear();
        foreach (var someone in set) loadCharacters.Add(someone);
        OnSceneLoadPassengers();
    }

    public void OnSceneLoadPassengers()
    {
        loaded = unloaded = false;
        foreach (var someone in loadCharacters)
        {
            // Where all seats are taken, one stands in the door.
            someone.SetParent(this);
            someone.Node.Position = paths[^1].Position - someone.FinalBox.Bottom * Vector3.UnitY;
            PlacedCharacter(someone, PlacedRamdomly());
        }
        loaded = true;
    }

    /// <summary>Somebody's own move, which a finger ends: to the door, in, and along to a seat.</summary>
    public void LoadPassanger(CharacterBehaviour someone)
    {
        if (PlacedRamdomly() is not { } seat)
        {
            leftBehind.Add(someone);
            return;
        }
        booked.Add(seat);
        walking.Add(someone);
        someone.SetParent(null);
        someone.MoveAlong(Walking(someone, seat, GetIn(someone, seat)));
    }

    /// <summary>The next seat: by turns on the right and on the left of the door. In a full carriage, one in the other.</summary>
    public IOChair? PlacedRamdomly()
    {
        bool toTheRight = x <= 0;
        x = toTheRight ? 1 : -1;
        float door = paths[^1].Position.X;
        var farthestFirst = FreeSeats.OrderBy(seat => seat.Position.X > door != toTheRight)
            .ThenByDescending(seat => Math.Abs(seat.Position.X - door));
        return farthestFirst.FirstOrDefault() ?? train.Value?.SeatsNear(door).FirstOrDefault();
    }

    /// <summary>At the seat, or at the next one that is free if somebody has been put there meanwhile.</summary>
    public void PlacedCharacter(CharacterBehaviour someone, IOChair? seat)
    {
        bool isSeated = (seat != null && someone.OnHandleInteractor(seat)) || FreeSeats.Any(free => someone.OnHandleInteractor(free));
        if (!isSeated && someone.Parent == null) someone.OnReleased();
    }

    /// <summary>The train has come, and its doors are open.</summary>
    public void StartUnloading()
    {
        goals.Clear();
        loading = Run(UnloadPassengers());
    }

    /// <summary>Out of the door, and to a place of their own on the platform.</summary>
    public void UnloadPassenger(CharacterBehaviour someone)
    {
        walking.Add(someone);
        var start = someone.Position;
        someone.SetParent(null);
        train.Value?.LetGo(someone);
        someone.Position = start.SetZ(paths[^1].Position.Z);
        someone.MoveAlong(Walking(someone, null, GetOut(someone)));
    }

    /// <summary>
    /// Where there is most room on the platform, and nothing stands before anybody; a little before its far edge or nearer.
    /// </summary>
    public Vector2 PlacedIntoPlatform(CharacterBehaviour someone)
    {
        const int Tries = 16;
        const float FromEnd = 1, FromEdge = 0.5f, ThingsHideLess = 0.6f;
        // Wider than that are only the drawer and the room itself.
        List<(float Middle, float Half)> others = [.. iSystem.Objects
            .Where(other => !other.Node.IsWithin(someone.Node) && other.Node.GetAbove<Portal>() == null)
            .Where(other => other.Bottom < platform.Top && other.Width < platform.Width)
            .Select(other => (other.MiddleAtRest.X, other.Width / 2 - (other.IsCharacter ? 0 : ThingsHideLess))), .. goals];
        var goal = Enumerable.Range(0, Tries)
            .Select(_ => new Vector2(Stage.RandomBetween(platform.Left + FromEnd, platform.Right - FromEnd),
                Stage.RandomBetween(platform.Top - 2 * FromEdge, platform.Top - FromEdge)))
            .MaxBy(place => others.Select(other => Math.Abs(other.Middle - place.X) - other.Half).DefaultIfEmpty().Min());
        goals.Add((goal.X, someone.Width / 2));
        return goal;
    }

    /// <summary>All whom it has brought are out.</summary>
    public void IsUnloaded()
    {
        loadCharacters.Clear();
        unloaded = true;
        train.Value?.BogieUnloaded();
    }

    /// <summary>Sends all who sit in it back into the drawer.</summary>
    public void DropCharacterIntoPalette()
    {
        foreach (var someone in slots.SelectMany(seat => seat.Node.GetAllBelow<CharacterBehaviour>()).ToList())
            iSystem.gameplay.palette?.content.OnCharacterDropped(someone);
        loaded = false;
    }

    /// <summary>While it stands there. Who has the feet below it is let go on the platform.</summary>
    public bool Wants(IObject thing) =>
        IsOpen && thing is { IsCharacter: true, HeldAt: not null }
        && thing.HasMiddleOver(this)
        && !thing.ReachesBelow(Bottom) && FreeSeats.Any();

    IOChair? SeatFor(IObject someone) => FreeSeats.Where(seat => seat.Suits(someone) && seat.Accepts(someone))
        .MinBy(seat => Math.Abs(seat.Position.X - someone.Position.X));

    float DistanceToDoor(CharacterBehaviour someone) => Math.Abs(someone.Position.X - paths[0].Position.X);

    Steps UnloadPassengers()
    {
        foreach (var someone in loadCharacters)
        {
            // A finger may have taken her out already.
            if (!someone.Node.IsWithin(Node)) continue;
            UnloadPassenger(someone);
            yield return Wait.Seconds(secondsBetween * FasterOut);
        }
        yield return Wait.Until(() => walking.Count == 0);
        IsUnloaded();
    }

    /// <summary>Whatever ends the walk, nobody waits for it any longer.</summary>
    Steps Walking(CharacterBehaviour someone, IOChair? seat, Steps way)
    {
        try
        {
            if (walk != "") someone.SetCharacterAnimation(walk, -1);
            yield return Wait.For(way);
        }
        finally
        {
            walking.Remove(someone);
            if (seat != null) booked.Remove(seat);
            if (!someone.IsDestroyed)
            {
                someone.StopCharacterAnimation();
                someone.animator.Play(someone.State.Pose);
            }
        }
        if (seat != null) PlacedCharacter(someone, seat);
        else OwnFloor.OnHandleInteractee(someone);
    }

    Steps GetIn(CharacterBehaviour someone, IOChair seat)
    {
        foreach (var point in paths) yield return Wait.For(WalkTo(someone, point.Position));
        yield return Wait.For(WalkTo(someone, paths[^1].Position.SetX(seat.Position.X)));
    }

    Steps GetOut(CharacterBehaviour someone)
    {
        foreach (var point in Enumerable.Reverse(paths)) yield return Wait.For(WalkTo(someone, point.Position));
        yield return Wait.For(WalkTo(someone, new(PlacedIntoPlatform(someone), 0)));
    }

    /// <summary>
    /// With the feet to that point. Who is on the floor is as near as the floor is there; who is in the train, as that is.
    /// </summary>
    Steps WalkTo(CharacterBehaviour someone, Vector3 point)
    {
        var ground = OwnFloor;
        var goal = new Vector2(point.X, point.Y - someone.FinalBox.Bottom);
        bool isAboard = point.Y > ground.Top;
        while (Vector2.Distance(someone.Position.AsVector2(), goal) is > Aboard and var left)
        {
            float foot = someone.FinalFoot;
            var next = Vector2.Lerp(someone.Position.AsVector2(), goal, Math.Min(1, WalkPerSecond * Stage.TickSeconds / left));
            someone.Node.Position = new(next, foot <= ground.Top ? ground.GetZOrder(foot) : someone.Position.Z);
            yield return Wait.Frame;
        }
        if (isAboard) someone.Node.Position = new(goal, point.Z);
    }
}
