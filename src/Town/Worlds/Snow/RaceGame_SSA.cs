namespace Wuvi.Worlds.Snow;

/// <summary>
/// The start of a race. It takes two boards, and as soon as both have a rider they run, each along its own lane to its own finishing line.
/// </summary>
public sealed class RaceGame_SSA : IObject, IRunsUntilStopped
{
    const float SecondsToStart = 2, SecondsAtFinish = 1, Follows = 0.08f, LongestRunOut = 7, BesideLane = 0.4f;
    const int Slowest = 5, Fastest = 6;

    /// <summary>Where the boards stand; each is the start of a lane.</summary>
    [Own] public List<Node> statrtPos = [];

    /// <summary>The end of each lane.</summary>
    [Own] public List<Node> finishLine = [];

    /// <summary>A lamp for each lane: lit as soon as its board has a rider.</summary>
    [Own] public List<Node> lamps = [];

    /// <summary>Goes down at the start: "anim1".</summary>
    [Own] public Animator? flag;

    /// <summary>Heard before the start, at the start and in the finish.</summary>
    [SoundKey] public string? readySound, startSound, finishSound;

    /// <summary>Units a second in each lane. A race draws them anew.</summary>
    readonly List<float> skatingSpeed = [];

    /// <summary>The boards that wait here, and those whose race has begun.</summary>
    readonly Links<SkateBoard_SSA> skates = new(), racing = new();

    /// <summary>How many boards wait here.</summary>
    public int skatesnumber => skates.Count;

    /// <summary>Both boards have a rider.</summary>
    public bool ready { get; private set; }

    /// <summary>The second board has come since the last race.</summary>
    public bool start { get; private set; }

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.BAG, true);
        skatingSpeed.AddRange(statrtPos.Select(_ => (float)Slowest));
        foreach (var lamp in lamps) lamp.Show(false);
    }

    public override bool Suits(IObject thing) => thing is SkateBoard_SSA;

    /// <summary>A third board finds no free start.</summary>
    public override bool Accepts(IObject thing) => skates.Count < statrtPos.Count;

    protected override void Receive(IObject thing) => Positioning((SkateBoard_SSA)thing, atOnce: false);

    /// <summary>There may be a third: one that was still running when the start was free again.</summary>
    public override void PutBack(IObject thing)
    {
        if (thing is SkateBoard_SSA board && Accepts(board)) Positioning(board, atOnce: true);
        else this.LetFallBefore(thing);
    }

    /// <summary>Puts a board at the next start, which has to be free.</summary>
    public void Positioning(SkateBoard_SSA board, bool atOnce)
    {
        var place = statrtPos[skates.Count].Position;
        place.Z = OwnFloor.GetZOrder(place.Y);
        board.SetParent(this);
        board.GlideOnto(Node.ToLocal(place), atOnce);
        board.Start = place;
        skates.Add(board);
        start |= skates.Count > 1;
    }

    public override void IUpdate()
    {
        Checking();
        if (ready && start && !iSystem.IsRestoring)
        {
            start = false;
            foreach (var (lane, board) in skates.Index()) MoveToFinishLine(board, lane);
            iSystem.Audio.PlayOneShot(readySound);
        }
        base.IUpdate();
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    void IRunsUntilStopped.Stop()
    {
        StopAllCorotineOnObject();
        foreach (var board in racing) LetGo(board);
    }

    void Checking()
    {
        bool areManned = skates.Count > 1;
        for (int lane = 0; lane < statrtPos.Count; lane++)
        {
            bool isManned = lane < skates.Count && skates[lane].isChild;
            areManned &= isManned;
            if (lane < lamps.Count && lamps[lane].ActiveSelf != isManned) lamps[lane].Show(isManned);
        }
        ready = areManned;
    }

    void MoveToFinishLine(SkateBoard_SSA board, int lane)
    {
        skatingSpeed[lane] = Stage.Random.Next(Slowest, Fastest + 1);
        racing.Add(board);
        Run(Skating(board, lane, finishLine[lane].Position.X));
    }

    Steps Skating(Link<SkateBoard_SSA> racer, int lane, float finish)
    {
        yield return Wait.Seconds(SecondsToStart);
        racer.Value?.HoldRider();
        if (lane == 0) iSystem.Audio.PlayOneShot(startSound);
        flag?.Play("anim1");
        foreach (var ramp in iSystem.Node.All<StuntPlace_SSA>()) ramp.stunt = true;
        while (racer.Value is { } ahead && ahead.Position.X < finish)
        {
            yield return Advance(ahead, lane);
            if (racer.Value is { } board) LookAfter(board);
        }
        iSystem.Audio.PlayOneShot(finishSound);
        while (racer.Value is { } home && IsOnAnother(home) && home.Position.X < finish + LongestRunOut) yield return Advance(home, lane);
        yield return Wait.For(End(racer));
    }

    Wait Advance(SkateBoard_SSA board, int lane)
    {
        board.Position += skatingSpeed[lane] * Stage.TickSeconds * Vector3.UnitX;
        return Wait.Frame;
    }

    /// <summary>One of an earlier race stands there still.</summary>
    bool IsOnAnother(SkateBoard_SSA board) =>
        iSystem.Node.All<SkateBoard_SSA>().Any(other => other is { Start: null, Parent: null, IsSelected: false }
        && Math.Abs(other.Position.X - board.Position.X) < board.Width && Math.Abs(other.Position.Y - board.Position.Y) < BesideLane);

    /// <summary>The start is free again as soon as the first is home.</summary>
    Steps End(Link<SkateBoard_SSA> racer)
    {
        yield return Wait.Seconds(SecondsAtFinish);
        if (racer.Value is { } board) LetGo(board);
    }

    void LetGo(SkateBoard_SSA board)
    {
        racing.Remove(board);
        if (skates.Contains(board)) skates.Clear();
        board.Start = null;
        board.SetParent(null);
        board.OnReleased();
    }

    /// <summary>The view goes along with whoever leads, unless the child looks at something else.</summary>
    void LookAfter(SkateBoard_SSA board)
    {
        var view = iSystem.scrollingListner;
        float ahead = board.Position.X - view.camPosition.X;
        if (ahead > 0 && iSystem.IsInsideCamera(board.Position.AsVector2()))
            view.ChangeCameraPosition(view.camPosition + ahead * Follows * Vector2.UnitX);
    }
}
