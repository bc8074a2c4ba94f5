namespace Wuvi.Services.Dialogs;

/// <summary>What <see cref="LovingTheGame"/> must know of the run that it belongs to.</summary>
public interface IPromptHost
{
    /// <summary>A prompt is out.</summary>
    bool isRateUsDialogPopped { get; set; }

    /// <summary>Above 0 while the town may ask at all.</summary>
    int Count { get; set; }
}
