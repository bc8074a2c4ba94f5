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
