namespace Wuvi.Kit.Puzzles;

/// <summary>A statue or the like that gives a key when its puzzle is finished: one at each visit.</summary>
public sealed class HiddenKey : IObject, IStartsAnew
{
    /// <summary>The key that it gives. It belongs to this place, where it comes back to.</summary>
    public Template key = null!;

    /// <summary>The puzzle that must be finished for the key.</summary>
    public Link<PuzzleFrameManager> frame;

    bool isGiven, isReady;

    public override void Init() => isStatic = true;

    /// <summary>Once the puzzle is finished it plays "ready", if it has that clip, so that the child looks at it.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (isReady || frame.Value is not { IsPuzzleCompleted: true }) return;
        isReady = true;
        Get<Animator>()?.PlayIfItHas("ready");
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (isGiven || frame.Value is not { IsPuzzleCompleted: true } puzzle) return null;
        isGiven = true;
        puzzle.TouchCollider.Enabled = false;
        var place = Position.SetZ(Position.Z - Units.LayerDepth);
        var given = key.Instantiate(Node, place).Get<IObject>()!;
        given.SetISystem(iSystem);
        given.Position = new(point, place.Z);
        given.MoveTo(place);
        given.PlayPickSound();
        Get<Animator>()?.PlayIfItHas("give");
        return null;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!isGiven) Node.SayNo();
        return true;
    }
}
