/*
 * Takes a four-digit year from a keypad built at run time and tells the caller whether it gives an
 * age of 18 to 100. Init must come first, since it stores the handler and makes the keys. A key
 * press goes to ButtonPressed, the fourth digit starts Check, and Check then clears the entry for
 * another try, asks the second question or ends in Answer.
 */
namespace Wuvi.Services;

/// <summary>Asks for a year of birth, which a small child cannot type. The year is not kept.</summary>
public sealed class ParentalGateAge : Modal
{
    const int Erase = -1, YoungestAge = 18, OldestAge = 100, FirstYear = 1000, KeysInRow = 6;
    const float Pause = 0.5f, KeyWidth = 1.75f;

    /// <summary>Asks for the year.</summary>
    [Own] public Label questionText = null!;

    /// <summary>Says that the year is not kept.</summary>
    [Own] public Label subtitleText = null!;

    /// <summary>Shows what is typed.</summary>
    [Own] public Label answerText = null!;

    /// <summary>Where the first key goes.</summary>
    [Own] public Node keypad = null!;

    /// <summary>Closes the gate.</summary>
    [Own] public Button close = null!;

    /// <summary>A button with a label.</summary>
    public Template key = null!;

    Action<bool>? handler;
    string? onceMore;
    int? yearToRepeat;

    static string Question => LocalizationManager.Instance.GetText("parental_gate_text", "Please enter your year of birth");

    /// <summary>
    /// Zero stands for nothing typed and shows as empty text, so leading zeros leave no trace.
    /// </summary>
    int Input
    {
        get;
        set => answerText.text = (field = value) == 0 ? "" : $"{value}";
    }

    public void Init(Action<bool> whenAnswered, string? secondQuestion = null)
    {
        (handler, onceMore) = (whenAnswered, secondQuestion);
        questionText.text = Question;
        subtitleText.text = LocalizationManager.Instance.GetText("info_not_stored", "(This information is not stored)");
        close.Clicked += Cancel;
        foreach (var (index, number) in ((int[])[1, 2, 3, 4, 5, Erase, 6, 7, 8, 9, 0]).Index())
        {
            var button = key.Instantiate(keypad, keypad.ToWorld(new Vector3(index % KeysInRow, -(index / KeysInRow), 0) * KeyWidth));
            button.GetBelow<Label>()!.text = button.Name = number == Erase ? "«" : $"{number}";
            button.Get<Button>()!.Clicked += () => ButtonPressed(number);
        }
    }

    public override void Cancel() => Answer(false, "Canceled");

    void ButtonPressed(int number)
    {
        // A full year locks the keys, Erase included, until Check sets Input back to 0.
        if (Input >= FirstYear) return;
        // Typing 1, 9, 9 gives 1, 19, 199; erasing then gives 19.
        Input = number == Erase ? Input / 10 : Input * 10 + number;
        if (Input >= FirstYear) Run(Check());
    }

    Steps Check()
    {
        yield return Wait.Seconds(Pause);
        // Only years are compared, so in 2020 a birth year of 2002 passes even before the
        // birthday. While yearToRepeat is null, Input is compared with itself.
        bool passes = Town.Current.Now.Year - Input is >= YoungestAge and <= OldestAge && Input == (yearToRepeat ?? Input);
        var ink = answerText.tint;
        answerText.tint = Tint.Parse(passes ? "#0E990E" : "#C22828")!.Value;
        if (!passes) answerText.Get<Animator>()!.Restart("shake");
        yield return Wait.Seconds(passes ? Pause : Pause + answerText.Get<Animator>()!.Length);
        // Set only by a first pass when a second question exists; a failed repeat clears it, so
        // the asking starts over.
        yearToRepeat = passes && onceMore != null && yearToRepeat == null ? Input : null;
        (answerText.tint, Input) = (ink, 0);
        questionText.text = yearToRepeat == null ? Question : onceMore!;
        if (!passes) Report("Fail");
        else if (yearToRepeat == null) Answer(true, "Pass");
    }

    void Answer(bool passed, string feedback)
    {
        Close();
        handler?.Invoke(passed);
        Report(feedback);
    }

    static void Report(string feedback) => new AnalyticsManager.Builder("Parental_Gate").Add("Feedback", feedback).Send();
}
