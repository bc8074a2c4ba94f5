using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.School;

/// <summary>
/// Sums that open nothing: whether the answer was right or wrong, the next one follows. Here products are as large as in any school.
/// </summary>
public sealed class LessonSums : MathsGame
{
    protected override (int, int) DrawFactors() => (Draw(1, 9), Draw(1, 9));

    protected override void OpenVault() => StartGame();
}
