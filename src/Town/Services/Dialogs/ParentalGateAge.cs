/*
 * Turns key presses into a year and lets through whoever is old enough by it. Each key changes
 * Input, and the fourth digit starts Check, which shows the verdict and empties Input. A wrong
 * year leaves the gate open at the first question; with a second question, the same year must be
 * typed twice.
 */
namespace Wuvi.Services.Dialogs;

/// <summary>Asks for a year of birth, which a small child cannot type. The year is not kept.</summary>
public sealed class ParentalGateAge : Gate
{
    const int YoungestAge = 18, OldestAge = 100, FirstYear = 1000;
    const string Erase = "«";

    /// <summary>Says that the year is not kept.</summary>
    [Own] public Label subtitleText = null!;

    string? onceMore;
    /// <summary>
    /// Null during the first question, the accepted year during the second.
    /// </summary>
    int? yearToRepeat;

    static string Question => LocalizationManager.Instance.GetText("parental_gate_text", "Please enter your year of birth");

    int Input
    {
        get;
        // Zero shows as nothing, so a leading 0 leaves no trace.
        set => answerText.text = (field = value) == 0 ? "" : $"{value}";
    }

    public void Init(Action<bool> whenAnswered, string? secondQuestion = null)
    {
        onceMore = secondQuestion;
        questionText.text = Question;
        subtitleText.text = LocalizationManager.Instance.GetText("info_not_stored", "(This information is not stored)");
        Open(whenAnswered, ["1", "2", "3", "4", "5", Erase, "6", "7", "8", "9", "0"], ButtonPressed);
    }

    void ButtonPressed(string sign)
    {
        // Erasing drops the last digit: 198 becomes 19.
        Input = sign == Erase ? Input / 10 : Input * 10 + int.Parse(sign);
        if (Input >= FirstYear) Run(Check());
    }

    Steps Check()
    {
        IsChecking = true;
        yield return Wait.Seconds(Pause);
        // Only calendar years count: in 2024, 1924 to 2006 pass.
        bool passes = Town.Current.Now.Year - Input is >= YoungestAge and <= OldestAge && Input == (yearToRepeat ?? Input);
        yield return Wait.For(Run(ShowVerdict(passes, passes ? "#0E990E" : "#C22828")));
        // Read before Input is cleared; a failed repeat gives null, which brings back the first
        // question.
        yearToRepeat = passes && onceMore != null && yearToRepeat == null ? Input : null;
        (Input, IsChecking) = (0, false);
        questionText.text = yearToRepeat == null ? Question : onceMore!;
        if (!passes) Report("Fail");
        else if (yearToRepeat == null) Answer(true, "Pass");
    }
}
