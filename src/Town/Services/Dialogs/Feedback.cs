namespace Wuvi.Services.Dialogs;

/// <summary>A letter to the makers, offered to whoever gives few stars.</summary>
public sealed class Feedback : Modal
{
    /// <summary>What is written, and the button that sends it.</summary>
    [Own] public FeedbackLetter letter = null!;

    /// <summary>Closes the letter without sending it.</summary>
    [Own] public Button close = null!;

    protected override void Awake()
    {
        letter.Open(withVersion: false, ("mail", Town.Current.Surroundings.Services.SupportMail));
        letter.Sent += Close;
        close.Clicked += Cancel;
    }
}
