using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>An answer to the sums that all maths vaults share.</summary>
public sealed class MathsOptionButton_2 : IPanelKey
{
    /// <summary>The sums; left out, those that it is on.</summary>
    [Own] public MathsGame_2? mathsGame;

    /// <summary>The label; left out, the one on its own node.</summary>
    [Own] public Label? number;

    protected override void Press()
    {
        if (Game(mathsGame) is { } sums && (number ?? Get<Label>()) is { } label) Run(sums.CheckingAnswer(label.text));
    }
}
