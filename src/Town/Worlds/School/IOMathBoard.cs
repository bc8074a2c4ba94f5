namespace Wuvi.Worlds.School;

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
