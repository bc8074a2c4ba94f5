namespace Wuvi.Kit.Puzzles;

/// <summary>A piece that fits one place only, such as a bone of a skeleton. No hand and no seat takes it.</summary>
public sealed class DinoPuzzlePiece : IOSimple
{
    /// <summary>The number of its place.</summary>
    public int matchId;

    /// <summary>Heard when a finger goes down on it.</summary>
    [SoundKey] public string? picksound;

    /// <summary>Heard when the finger on it is lifted.</summary>
    [SoundKey] public string? dropsound;

    public int MatchId => matchId;

    public override void Init()
    {
        base.Init();
        id = ID.PUZZLEPIECE;
        onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND, ID.CHAIR);
        onReleaseFilter.AddInteractors(ID.PUZZLESLOT, ID.STONE);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(picksound);
        return base.OnPointerDown(point, pointerId);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(dropsound);
        return base.OnPointerUp(point, pointerId);
    }
}
