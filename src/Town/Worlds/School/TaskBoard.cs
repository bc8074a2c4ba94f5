using Wuvi.Kit.Painting;

namespace Wuvi.Worlds.School;

/// <summary>
/// The sign of a board: a tap on it hangs a sheet in front of the chalk, or takes it down. The board is clean for the task, and then what
/// was drawn before is there again.
/// </summary>
public abstract class TaskBoard : IOTapTarget, IStartsAnew
{
    /// <summary>The sheet that hangs before the chalk.</summary>
    [Own] public Node canvasBoard = null!;

    /// <summary>The other board's sheet, which is taken down when this one is asked for.</summary>
    public Link<Node> otherCanvas;

    /// <summary>What is drawn on in chalk.</summary>
    [Own] public Drawable drawable = null!;

    /// <summary>Within this time a small hand's second and third tap mean the first.</summary>
    const float OneTap = 0.7f;

    double tappedAt = -OneTap;

    public bool IsOpen => canvasBoard.ActiveSelf;

    public override void Init()
    {
        base.Init();
        canvasBoard.Show(false);
        canvasBoard.Get<BoardSheet>()?.board = this;
    }

    /// <summary>True when it has just hung up its sheet or taken it down.</summary>
    protected bool IsTappedAgain => Stage.Time - tappedAt is > 0 and < OneTap;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsTappedAgain) return true;
        tappedAt = Stage.Time;
        otherCanvas.Value?.Get<BoardSheet>()?.board?.Hang(false);
        Hang(!IsOpen);
        PlaySound(IsOpen ? "sheet-up" : "sheet-down");
        Squash(-2);
        canvasBoard.Get<BoardSheet>()?.Squash(-2);
        return true;
    }

    void Hang(bool isUp)
    {
        if (isUp == IsOpen) return;
        canvasBoard.Show(isUp);
        if (isUp) drawable.SetAside();
        else drawable.BringBack();
    }
}
