namespace Wuvi.Worlds.School;

/// <summary>A piece of a map. It fits one outline, and goes back beside the map from anywhere else.</summary>
public sealed class PuzzlePiece : IObject
{
    /// <summary>The number of its outline.</summary>
    public int matchId;

    /// <summary>Heard when a finger goes down on it, and when that is lifted.</summary>
    [SoundKey] public string? piecePicked, piecePlaced;

    public int MatchId => matchId;

    public override void Init()
    {
        id = ID.PUZZLEPIECE;
        onReleaseFilter.AddInteractors(ID.PUZZLESLOT);
    }

    public override void PlayPickSound() { }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        iSystem.Audio.PlayOneShot(piecePicked);
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        iSystem.Audio.PlayOneShot(piecePlaced);
        return this;
    }
}
