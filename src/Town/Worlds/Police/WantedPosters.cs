using Wuvi.Kit.Care;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Police;

/// <summary>Shows who is wanted. It belongs on the outline with the same number, and hangs on every light board.</summary>
public sealed class IOWantedPoster : IOSimple
{
    /// <summary>The number of its outline.</summary>
    public int pieceId;

    public override void Init()
    {
        base.Init();
        id = ID.XRAYPRINT;
        onReleaseFilter.AddInteractors(ID.XRAYBOARD);
    }
}

/// <summary>
/// An outline that waits for one poster, and keeps that for good. Any other poster falls off. Photos, prints and what is worn round the
/// neck may hang there meanwhile.
/// </summary>
public sealed class IONewpuzzleSlot : Xrayboard
{
    /// <summary>Counts the posters.</summary>
    [Own] public IOSilhuettePuzzleManager puzzleManager = null!;

    /// <summary>The number of its poster.</summary>
    public int puzzleSlotID;

    /// <summary>As large as they are.</summary>
    protected override float SizeOfPhotos => 1;

    public override bool Suits(IObject thing) => !IsWrong(thing) && base.Suits(thing);

    /// <summary>It says no to any other poster.</summary>
    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) || IsWrong(thing);

    /// <summary>It wobbles with whoever hangs there.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlaySound("paper");
        Squash();
        return true;
    }

    protected override void Hang(IObject thing, bool atOnce)
    {
        base.Hang(thing, atOnce);
        if (thing is not IOWantedPoster || IsWrong(thing)) return;
        thing.TouchCollider.Enabled = false;
        if (atOnce) puzzleManager.CountAgain();
        else puzzleManager.Run(puzzleManager.OnPuzzlePiecePlaced());
    }

    bool IsWrong(IObject thing) => thing is IOWantedPoster poster && poster.pieceId != puzzleSlotID;
}

/// <summary>
/// A board with outlines. When enough posters hang there, a cloud of dust celebrates, and what a <see cref="Keepsake"/> beside it has falls
/// down.
/// </summary>
public sealed class IOSilhuettePuzzleManager : IOSimple
{
    const float PoofSeconds = 1.5f;

    /// <summary>The dust.</summary>
    [Own] public Particles poof = null!;

    /// <summary>How many posters are enough.</summary>
    public int puzzleWinCount;

    public int slotcount { get; private set; }

    public override void Init() => (id, isStatic, slotcount) = (ID.XRAYBOARD, true, 0);

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public Steps OnPuzzlePiecePlaced()
    {
        if (++slotcount != puzzleWinCount) yield break;
        Log.Info("Animation Played");
        Get<Keepsake>()?.Give();
        PlaySound("ta-da");
        poof.playing = true;
        yield return Wait.Seconds(PoofSeconds);
        poof.playing = false;
    }

    /// <summary>One that has hung there since an earlier visit.</summary>
    public void CountAgain() => slotcount++;

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (puzzleWinCount < 1) check.Mistake(nameof(puzzleWinCount), "say how many posters are enough");
    }
}
