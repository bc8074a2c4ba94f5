using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Bakery;

/// <summary>Closes the panel of a <see cref="PuzzleGameStart"/>.</summary>
public sealed class ClosePuzzle : IPanelCloser
{
    /// <summary>What has opened it.</summary>
    [SetByScene] public Link<PuzzleGameStart> gameStart;

    public void Close() => gameStart.Value?.Close();

    protected override void TellOwner()
    {
        Log.Info($"CurrentState : {gameStart.Value?.currentState}");
        if (gameStart.Value is { currentState: not 0 } opener) opener.OnTap(opener.Position.AsVector2(), EMPTY);
    }
}
