namespace Wuvi.Services.Dialogs;

/// <summary>A gate with a question of its own, such as a sum. The town itself asks for the year of birth.</summary>
public sealed class ParentalGate : Gate
{
    /// <summary>The question that the gate asks.</summary>
    public string question = "";

    /// <summary>The digits that are the right answer.</summary>
    public string answer = "";

    /// <summary>A line that callers may fill.</summary>
    [Own] public Label message = null!;

    public void Init(Action<bool> whenAnswered)
    {
        questionText.text = question;
        Open(whenAnswered, ["1", "2", "3", "4", "5", "6", "7", "8", "9", "0"], ButtonPressed);
    }

    public void SetMessageText(string text) => message.text = text;

    void ButtonPressed(string digit)
    {
        answerText.text += digit;
        if (answerText.text.Length >= answer.Length) Run(Check());
    }

    Steps Check()
    {
        IsChecking = true;
        yield return Wait.Seconds(Pause);
        bool passes = answerText.text == answer;
        yield return Wait.For(Run(ShowVerdict(passes, passes ? "#00FF00" : "#FF0000")));
        (answerText.text, IsChecking) = ("", false);
        if (passes) Answer(true, "Pass");
    }
}
