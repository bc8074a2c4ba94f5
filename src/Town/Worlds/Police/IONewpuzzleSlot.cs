using Wuvi.Kit.Care;

namespace Wuvi.Worlds.Police;

/// <summary>
/// An outline that waits for one poster, and keeps that for good. Any other poster falls off. Photos, prints and what is worn round the
/// neck may hang there meanwhile.
/// </summary>
public sealed class IONewpuzzleSlot : Xrayboard
{
    /// <summary>The board, which counts the posters that hang there.</summary>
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
