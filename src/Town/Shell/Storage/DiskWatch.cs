namespace Wuvi.Shell.Storage;

/// <summary>Offers the disk again what it has refused, and tells the grown-ups of trouble that does not pass by itself.</summary>
public sealed class DiskWatch : Component, IUpdates
{
    const int TicksBetweenTries = 2 * Stage.TicksPerSecond, TriesBeforeTelling = 3;

    int failedTries;
    bool hasTold;
    string? news;

    static LocalizationManager Texts => LocalizationManager.Instance;

    /// <summary>A question would take a thing out of the child's hand, or be swept away by the next scene.</summary>
    bool IsCalm => Stage.Pointers.Down.Count == 0 && !SceneBuilder.Instance.IsTravelling && PluginManager.Instance.UI.Open == null;

    public void TellOfUnreadRoom() => news = Texts.GetText(
        "cannot_read", "The saved files of this room cannot be read just now. Nothing is lost. Please try again in a moment.");

    public void Update()
    {
        // Behind the curtain time hurries, and the disk does not.
        if (Stage.Frame % TicksBetweenTries == 0 && !Stage.IsHurrying) TryAgain();
        if (news == null || !IsCalm) return;
        PluginManager.Instance.UI.showDialog(Texts.GetText("for_grown_ups", "For grown-ups"), news, [Texts.GetText("ok", "OK")], null);
        news = null;
    }

    void TryAgain()
    {
        failedTries = Town.Current.Flush() ? 0 : failedTries + 1;
        if (hasTold || failedTries < TriesBeforeTelling || news != null) return;
        (hasTold, news) = (true, Texts.GetText(
            "cannot_write", "Wuvi cannot save: the disk may be full or read-only. Keep Wuvi open, and it will save as soon as it can."));
    }
}
