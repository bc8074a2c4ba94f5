using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>A number beside the dial: it turns the dial to itself, and is entered.</summary>
public sealed class RollerNumber : IPanelKey
{
    /// <summary>Its label; left out, the one on its own node.</summary>
    [Own] public Label? number;

    /// <summary>How far the dial is turned there, against the clock.</summary>
    public float rotationAngle;

    /// <summary>The panel; left out, the one that it is on.</summary>
    [Own] public IORollingGame? rollingGame;

    /// <summary>The dial; left out, the panel's.</summary>
    [Own] public IOnumberRolling? roller;

    protected override void Press()
    {
        if (Game(rollingGame) is not { } panel || (number ?? Get<Label>()) is not { } label) return;
        (roller ?? panel.roller).TurnTo(rotationAngle);
        panel.EnterNumber(label.text);
    }
}
