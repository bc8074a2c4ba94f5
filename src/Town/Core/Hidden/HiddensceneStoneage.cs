namespace Wuvi.Core.Hidden;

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
