namespace Wuvi.Core.Hidden;

/// <summary>Watches things that step through states; it is solved while every one of them is in its state 0.</summary>
public abstract class HiddenPuzzle : IOTapTarget
{
    protected abstract List<IOSimpleTap> Pieces { get; }

    public override void Init()
    {
        base.Init();
        foreach (var piece in Pieces) piece.OnTapped += Check;
    }

    /// <summary>Told again after every change of a piece, also while the scene is restored.</summary>
    protected abstract void Show(bool isSolved);

    void Check() => Show(Pieces.TrueForAll(piece => piece.CurrentState == 0));
}

/// <summary>Blocks that turn at a tap: the door is open while they make the whole picture.</summary>
public sealed class HiddenPicPuzzle : HiddenPuzzle
{
    /// <summary>Each shows its part of the picture in state 0.</summary>
    [Own] public List<IOSimpleTap> puzzlePieces = [];

    /// <summary>What it opens.</summary>
    [Own] public IOAnimatedDoor hiddenDoor = null!;

    protected override List<IOSimpleTap> Pieces => puzzlePieces;

    protected override void Show(bool isSolved) => hiddenDoor.ChangeTo(isSolved ? 1 : 0);
}

/// <summary>Lamps: when the last one is put out, a door opens and something shy comes out.</summary>
public sealed class HiddensceneStoneage : HiddenPuzzle
{
    /// <summary>Each is dark in state 0.</summary>
    [Own] public List<IOSimpleTap> firelamp = [];

    /// <summary>What is there only in the dark.</summary>
    [Own] public IEntity hiddenObject = null!;

    /// <summary>The door in front of it.</summary>
    [Own] public IOAnimatedDoor animObject = null!;

    protected override List<IOSimpleTap> Pieces => firelamp;

    public override void Init()
    {
        base.Init();
        hiddenObject.SetISystem(iSystem);
        hiddenObject.Node.Show(false);
    }

    protected override void Show(bool isSolved)
    {
        Log.Info("Checking Current States of Both Lamps...");
        hiddenObject.Node.Show(isSolved);
        animObject.ChangeTo(isSolved ? 1 : 0);
    }
}
