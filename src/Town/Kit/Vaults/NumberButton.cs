using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>One of the five numbers.</summary>
public sealed class NumberButton : IPanelKey
{
    /// <summary>Small fingers tap twice and three times. What follows so soon upon the last touch belongs to it.</summary>
    const float OneTapSeconds = 0.8f;

    static readonly Tint cleared = new(1, 1, 1, 0), green = new(0, 1, 0), red = new(1, 0, 0);

    /// <summary>The numbers; left out, those that it is on.</summary>
    [Own] public NumberGame? numberGame;

    /// <summary>Its label; left out, the one on its own node.</summary>
    [Own] public Label? number;

    /// <summary>Lies behind the number and turns green or red.</summary>
    [Own] public SpriteRenderer selectImg = null!;

    double touchedAt = double.NegativeInfinity;

    public override void Init()
    {
        base.Init();
        ResetImgColor();
    }

    public void ResetImgColor() => selectImg.tint = cleared;

    public void Mark(bool isRight) => selectImg.tint = isRight ? green : red;

    protected override void Press()
    {
        bool isSameTap = selectImg.tint == green && Stage.Time - touchedAt < OneTapSeconds;
        touchedAt = Stage.Time;
        if (!isSameTap && (number ?? Get<Label>()) is { } label) Game(numberGame)?.CheckingNumber(label.text, this);
    }
}
