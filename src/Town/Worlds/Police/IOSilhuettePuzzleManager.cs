using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Police;

/// <summary>
/// A board with outlines. When enough posters hang there, a cloud of dust celebrates, and what a <see cref="Keepsake"/> beside it has falls
/// down.
/// </summary>
public sealed class IOSilhuettePuzzleManager : IOSimple
{
    const float PoofSeconds = 1.5f;

    /// <summary>The cloud of dust that celebrates.</summary>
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
