using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Snow;

/// <summary>
/// A rack of boards. For each that is carried off another slides into its place, nine at a visit, in a new order every time.
/// </summary>
public sealed class RandomSpawner_SSA : IObject
{
    const int MostInAVisit = 9;
    const float SecondsBefore = 5, SecondsBetween = 0.8f;

    /// <summary>The kinds of boards that it gives.</summary>
    public List<Template> objectsToSpawn = [];

    /// <summary>The places in the rack.</summary>
    [Own] public List<Node> spwnPoints = [];

    /// <summary>How many boards the order of a visit holds.</summary>
    public int totalObjects = MostInAVisit;

    /// <summary>Heard when a board slides in.</summary>
    [SoundKey] public string? slideSound;

    /// <summary>The order of this visit.</summary>
    int[] numbers = [];

    /// <summary>Who stands where, or has been taken from there and is in a finger still.</summary>
    Link<IObject>[] boards = [];

    float secondsLeft = SecondsBefore;

    /// <summary>How many boards it has given during this visit.</summary>
    public int Spawned { get; private set; }

    /// <summary>The number of the board that came last, out of this visit's order.</summary>
    public int InstCounter { get; private set; }

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.BAG, true);
        numbers = [.. Enumerable.Range(0, totalObjects)];
        Stage.Random.Shuffle(numbers);
        boards = new Link<IObject>[spwnPoints.Count];
    }

    public override bool Suits(IObject thing) => thing is SkateBoard_SSA;

    /// <summary>A tap goes no further, but the boards rattle.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        foreach (var board in Node.HeldObjects()) board.Squash();
        iSystem.Audio.PlayOneShot(slideSound);
        return true;
    }

    public override void IUpdate()
    {
        if (Spawned < MostInAVisit && FirstFree() is { } place && (secondsLeft -= Stage.TickSeconds) < 0)
        {
            secondsLeft = SecondsBetween;
            Instantiate(place);
        }
        base.IUpdate();
    }

    /// <summary>A board can be put back as long as there is room.</summary>
    public override bool Accepts(IObject thing) => !((SkateBoard_SSA)thing).isChild && Enumerable.Range(0, boards.Length).Any(IsFree);

    protected override void Receive(IObject thing) => PutInto(NearestFree(thing), thing, atOnce: false);

    public override void PutBack(IObject thing) => PutInto(NearestFree(thing), thing, atOnce: true);

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    int? FirstFree()
    {
        for (int place = 0; place < boards.Length; place++)
            if (IsFree(place) && boards[place].Value?.IsSelected != true) return place;
        return null;
    }

    bool IsFree(int place) => boards[place].Value is not { } board || board.Parent != this;

    int NearestFree(IObject board) => Enumerable.Range(0, boards.Length).Where(IsFree)
        .MinBy(place => Vector2.Distance(spwnPoints[place].Position.AsVector2(), board.Position.AsVector2()));

    void Instantiate(int place)
    {
        InstCounter = numbers[Spawned++ % numbers.Length];
        PutInto(place, this.Produce(objectsToSpawn[InstCounter % objectsToSpawn.Count], Node.Position), atOnce: false);
        iSystem.Audio.PlayOneShot(slideSound);
    }

    void PutInto(int place, IObject board, bool atOnce)
    {
        boards[place] = board;
        board.SetParent(this);
        board.GlideOnto(Node.ToLocal(spwnPoints[place].Position), atOnce);
    }
}
