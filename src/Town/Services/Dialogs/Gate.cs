namespace Wuvi.Services.Dialogs;

/// <summary>
/// A question for grown-ups with a keypad below it. The answer turns green and lets them through, or turns red and shakes.
/// </summary>
public abstract class Gate : Modal
{
    protected const float Pause = 0.5f;

    const int KeysInRow = 6;
    const float KeyWidth = 1.75f;

    /// <summary>Shows the question.</summary>
    [Own] public Label questionText = null!;

    /// <summary>Shows what is typed.</summary>
    [Own] public Label answerText = null!;

    /// <summary>Where the keypad's first key goes.</summary>
    [Own] public Node keypad = null!;

    /// <summary>The button that closes the gate unanswered.</summary>
    [Own] public Button close = null!;

    /// <summary>A button with a label.</summary>
    public Template key = null!;

    Action<bool>? handler;

    /// <summary>While it is judged, nothing more can be typed.</summary>
    protected bool IsChecking { get; set; }

    public override void Cancel() => Answer(false, "Canceled");

    protected void Open(Action<bool> whenAnswered, IEnumerable<string> signs, Action<string> pressed)
    {
        handler = whenAnswered;
        close.Clicked += Cancel;
        foreach (var (index, sign) in signs.Index())
        {
            var button = key.Instantiate(keypad, keypad.ToWorld(new Vector3(index % KeysInRow, -(index / KeysInRow), 0) * KeyWidth));
            button.GetBelow<Label>()!.text = button.Name = sign;
            button.Get<Button>()!.Clicked += () =>
            {
                if (!IsChecking) pressed(sign);
            };
        }
    }

    /// <summary>Shows in what is typed whether it is right, for as long as it takes to see it.</summary>
    protected Steps ShowVerdict(bool passes, string colour)
    {
        var ink = answerText.tint;
        answerText.tint = Tint.Parse(colour)!.Value;
        if (!passes) answerText.Get<Animator>()!.Restart("shake");
        yield return Wait.Seconds(passes ? Pause : Pause + answerText.Get<Animator>()!.Length);
        answerText.tint = ink;
    }

    protected void Answer(bool passed, string feedback)
    {
        Close();
        handler?.Invoke(passed);
        Report(feedback);
    }

    protected static void Report(string feedback) => new AnalyticsManager.Builder("Parental_Gate").Add("Feedback", feedback).Send();
}
