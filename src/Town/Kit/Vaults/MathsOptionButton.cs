using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>An answer.</summary>
public sealed class MathsOptionButton : IPanelKey
{
    /// <summary>The sums; left out, those that it is on.</summary>
    [Own] public MathsGame? mathsGame;

    /// <summary>The label; left out, the one on its own node.</summary>
    [Own] public Label? number;

    protected override void Press()
    {
        if (Game(mathsGame) is { } sums && (number ?? Get<Label>()) is { } label) Run(sums.CheckAnswer(label.text));
    }
}
