namespace Wuvi.Worlds.Castle.Hall;

/// <summary>What a piece of a castle's chess game is.</summary>
public enum Piece
{
    PAUN, KING, QUEEN, HORSE, CAMAL, ELEPHANT,
}

/// <summary>A chess piece, which goes onto its board.</summary>
public sealed class IOCastleChesspiece : IOSimple
{
    /// <summary>Painted on it. The board takes them all.</summary>
    public Piece piece;

    public override void Init()
    {
        base.Init();
        id = ID.CHESS_PIECE;
        onReleaseFilter.AddInteractors(ID.CHESS_BOARD);
    }
}
