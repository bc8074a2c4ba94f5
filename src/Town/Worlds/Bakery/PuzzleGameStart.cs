using Wuvi.Kit.Panels;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Bakery;

/// <summary>
/// Lies before a drawer, door or the like. A tap on it brings a panel with a picture in pieces, the next one puts that away; the finished
/// picture opens what is behind. As soon as the child shuts that, the picture can be played again.
/// </summary>
public sealed class PuzzleGameStart : IOTapTarget, IPuzzleLock
{
    /// <summary>The picture, on its panel.</summary>
    [SetByScene] public Link<PuzzleFrameManager> manager;

    /// <summary>What it opens: its first state is shut.</summary>
    [Own] public IOSimpleTap hiddenObject = null!;

    /// <summary>Heard at every tap that it takes.</summary>
    [SoundKey] public string? tapSound = "tap";

    /// <summary>1 while the panel is there or coming.</summary>
    public int currentState => Panel is { IsOpen: true } ? 1 : 0;

    /// <summary>The panel has arrived.</summary>
    public bool isStarted => Panel is { IsOpen: true, IsMoving: false };

    /// <summary>What it hides is open, and has the taps.</summary>
    public bool isOpen { get; private set; }

    GamePanel? Panel => manager.Value?.Node.GetAbove<GamePanel>();

    public override void Init()
    {
        base.Init();
        SetOpen(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isOpen || Panel is not { } panel) return false;
        panel.Toggle();
        if (panel.IsOpen) manager.Value?.StartGame();
        iSystem.Audio.PlayOneShot(tapSound);
        Squash();
        return true;
    }

    public override void IUpdate()
    {
        // One that was put away as its last piece arrived counts as well.
        if (manager.Value is { puzzlecompleted: true } puzzle)
        {
            puzzle.puzzlecompleted = false;
            Close();
            Solve();
        }
        // It may also have been left open at the last visit.
        if (isOpen != (hiddenObject.CurrentState != 0)) SetOpen(!isOpen);
        base.IUpdate();
    }

    public void Close() => Panel?.Close();

    public void Solve()
    {
        hiddenObject.SwitchTo(1);
    }

    void SetOpen(bool open)
    {
        isOpen = open;
        foreach (var thing in hiddenObject.Node.GetAllBelow<IObject>(includeInactive: true)) thing.ToggleAllColliders(open);
    }
}
