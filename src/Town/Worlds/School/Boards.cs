using Wuvi.Kit.Painting;
using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.School;

/// <summary>
/// The sign of a board: a tap on it hangs a sheet in front of the chalk, or takes it down. The board is clean for the task, and then what
/// was drawn before is there again.
/// </summary>
public abstract class TaskBoard : IOTapTarget, IStartsAnew
{
    /// <summary>The sheet.</summary>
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

/// <summary>The sheet itself, through which no finger draws.</summary>
public sealed class BoardSheet : IOTapTarget
{
    /// <summary>The board on which it hangs.</summary>
    [Own] internal TaskBoard? board;

    public override IObject OnPointerDown(Vector2 point, int pointerId) => this;

    public override bool OnTap(Vector2 point, int pointerId) => true;
}

/// <summary>The maths board: a sum with five answers, and after each of them another sum. There is room below to count in chalk.</summary>
public sealed class IOMathBoard : TaskBoard
{
    /// <summary>What is on the sheet.</summary>
    [Own] public LessonSums sums = null!;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isNew = !IsTappedAgain;
        base.OnTap(point, pointerId);
        if (isNew) StartGame();
        return true;
    }

    /// <summary>Asks another question.</summary>
    public void StartGame() => sums.StartGame();
}

/// <summary>
/// Sums that open nothing: whether the answer was right or wrong, the next one follows. Here products are as large as in any school.
/// </summary>
public sealed class LessonSums : MathsGame
{
    protected override (int, int) DrawFactors() => (Draw(1, 9), Draw(1, 9));

    protected override void OpenVault() => StartGame();
}

/// <summary>The picture board: each time another picture to draw after, from A to Z.</summary>
public sealed class IOPictureBoard : TaskBoard
{
    /// <summary>The pictures, in the order in which they come.</summary>
    public List<Sprite> alphabeticalPictures = [];

    /// <summary>Shows the current one.</summary>
    [Own] public SpriteRenderer picture = null!;

    /// <summary>The current one. It only ever goes up, and after the last the first comes again.</summary>
    public int index;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!IsOpen && !IsTappedAgain) index++;
        if (alphabeticalPictures.Count > 0) picture.sprite = alphabeticalPictures[index % alphabeticalPictures.Count];
        return base.OnTap(point, pointerId);
    }
}
