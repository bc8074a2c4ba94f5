namespace Wuvi.Kit.Puzzles;

/// <summary>A picture of a few tiles on the wall, each drawn where it belongs. Whoever puts it together gets something.</summary>
public abstract class TilePuzzle : SwapPuzzle
{
    const float SecondsToAdmire = 0.5f;

    /// <summary>The places on which the tiles lie.</summary>
    [Own] public List<TileSlot> puzzleSlots = [];

    public override void Init()
    {
        base.Init();
        Sorting();
    }

    /// <summary>The finished picture, whose tiles answer no more, still gives under a finger.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        PlaySound("tap");
        return true;
    }

    /// <summary>Scatters the tiles over the places, but never so that the picture is finished at once.</summary>
    public void Sorting()
    {
        Gather();
        Vector3[] places = [.. puzzleSlots.Select(slot => Node.ToLocal(slot.Node.Position))];
        do
        {
            Stage.Random.Shuffle(places);
            foreach (var (place, tile) in places.Zip(Pieces)) tile.LocalPosition = place.SetZ(tile.LocalPosition.Z);
        }
        while (IsPuzzleCompleted && Pieces.Count > 1);
    }

    public void Randomize() => Sorting();

    /// <summary>The finished picture.</summary>
    protected abstract void Reward();

    protected override Steps PuzzleCompleted()
    {
        yield return Wait.Seconds(SecondsToAdmire);
        if (IsPuzzleCompleted) Reward();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        var tiles = Node.GetAllBelow<Tile>(includeInactive: true);
        if (puzzleSlots.Count != tiles.Count) check.Mistake(nameof(puzzleSlots), "it needs a place for each tile");
        if (tiles.Exists(tile => tile.Position.Z >= Node.Position.Z))
            check.Mistake(nameof(puzzleSlots), "it lies before its tiles, where no finger reaches them: give it a greater \"z\"");
    }
}
