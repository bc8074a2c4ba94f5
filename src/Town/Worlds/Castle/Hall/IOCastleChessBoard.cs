using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Castle.Hall;

/// <summary>
/// A chess board that waits for its pieces. They stay on it for good, and with the last one something hidden comes out of it. Each visit
/// begins with an empty board.
/// </summary>
public sealed class IOCastleChessBoard : IOBasket, IPuzzleLock, IStartsAnew
{
    const float SecondsToHide = 0.1f, SecondsToShow = 0.5f, SecondsToMove = 1;

    /// <summary>Placed pieces stand on this, at its height and depth.</summary>
    [Own] public Node parent = null!;

    /// <summary>How many pieces complete it; with 0 it never is.</summary>
    public int totalpieceget;

    /// <summary>Heard for each piece.</summary>
    [SoundKey] public string? placeonboardsound;

    /// <summary>Heard when the complete board begins to move.</summary>
    [SoundKey] public string? boardmovesound;

    /// <summary>What is hidden until the board is complete.</summary>
    public Links<IObject> innerobj = new();

    /// <summary>The pieces on it.</summary>
    public int currentpiece { get; private set; }

    /// <summary>It keeps nothing but its own pieces.</summary>
    public override bool IsHolder => false;

    public override void Init()
    {
        id = ID.CHESS_BOARD;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHESS_PIECE);
        currentpiece = 0;
        Run(closebasket(false, SecondsToHide));
    }

    public override bool Suits(IObject thing) => thing is IOCastleChesspiece;

    /// <summary>A scene that opens lets everything fall once, and that makes no move.</summary>
    public override bool Accepts(IObject thing) => thing.HeldAt != null;

    protected override void Receive(IObject thing)
    {
        int before = parent.HeldObjects().Count;
        float x = FreeSquareFor(thing);
        thing.SetParent(this, parent);
        (thing.LocalScaleLerped, thing.LocalRotationLerped) = (Vector2.One, 0);
        thing.MoveTo(thing.PositionAfterSettingBottom(parent.Position.Y).SetX(x).SetZ(parent.Position.Z - 0.01f * before));
        thing.TouchCollider.Enabled = false;
        currentpiece++;
        iSystem.Audio.PlayOneShot(placeonboardsound);
        if (currentpiece == totalpieceget) Run(OpenBoard());
    }

    /// <summary>The board is complete.</summary>
    public Steps OpenBoard()
    {
        Run(closebasket(true, SecondsToShow));
        yield return Wait.Seconds(SecondsToMove);
        iSystem.Audio.PlayOneShot(boardmovesound);
        Get<Animator>()?.Play("anim1");
        Node.GetBelow<Keepsake>()?.Give();
    }

    /// <summary>Shows or hides what the board keeps, after that many seconds.</summary>
    public Steps closebasket(bool on, float delay)
    {
        yield return Wait.Seconds(delay);
        foreach (var hidden in innerobj) hidden.Node.SetActive(on);
    }

    /// <summary>
    /// There is one for each piece from end to end, and the nearest free one is taken. Further pieces stay where they were let go.
    /// </summary>
    float FreeSquareFor(IObject piece)
    {
        var taken = parent.HeldObjects();
        float room = Width - piece.Width, x = piece.XWithin(Left, Right);
        return Enumerable.Range(0, totalpieceget).Select(square => Left + piece.Width / 2 + room * square / Math.Max(1, totalpieceget - 1))
            .Where(square => !taken.Exists(other => Math.Abs(other.MiddleAtRest.X - square) < piece.Width / 2))
            .DefaultIfEmpty(x).MinBy(square => Math.Abs(square - x));
    }

    void IPuzzleLock.Solve()
    {
        if (currentpiece < totalpieceget) Run(OpenBoard());
        currentpiece = totalpieceget;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(innerobj), Get<Animator>(), "anim1");
    }
}
