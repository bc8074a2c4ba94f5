namespace Wuvi.Services.Dialogs;

/// <summary>The panel that asks how the town is liked.</summary>
public interface IAsksForStars
{
    /// <param name="handler">Hears true from whoever goes on to the store, false after another answer. Closing it is no answer.</param>
    void SetButtonText(string title, string submit, string notNow, Action<bool> handler);
}
