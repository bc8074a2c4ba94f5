using Wuvi.Services;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Screens;

/// <summary>Offers the disk again what it has refused, and tells the grown-ups of trouble that does not pass by itself.</summary>
public sealed class DiskWatch : Component, IUpdates
{
    const int TicksBetweenTries = 2 * Stage.TicksPerSecond, TriesBeforeTelling = 3;

    int failedTries;
    string? news, beingTold;

    /// <summary>What the grown-ups are told.</summary>
    public static string CannotWrite => Texts.GetText(
        "cannot_write", "Wuvi cannot save: the disk may be full or read-only. Keep Wuvi open, and it will save as soon as it can.");

    static LocalizationManager Texts => LocalizationManager.Instance;

    public void TellOfUnreadRoom() => news = Texts.GetText(
        "cannot_read", "The saved files of this room cannot be read just now. Nothing is lost. Please try again in a moment.");

    public void Update()
    {
        // Behind the curtain time hurries, and the disk does not.
        if (Stage.Frame % TicksBetweenTries == 0 && !Stage.IsHurrying && !Town.Current.IsWriting) TryAgain();
        var (ui, isTravelling) = (PluginManager.Instance.UI, SceneBuilder.Instance.IsTravelling);
        if (ui.Open != null) return;
        // A journey that begins by itself, as the intro's does, sweeps a question away before anybody has read it.
        if (isTravelling && beingTold != null && beingTold == CannotWrite) news ??= beingTold;
        beingTold = null;
        if (news == null || isTravelling || Stage.Pointers.Down.Count > 0) return;
        ui.showDialog(Texts.GetText("for_grown_ups", "For grown-ups"), news, [Texts.GetText("ok", "OK")], _ => beingTold = null);
        (beingTold, news) = (news, null);
    }

    void TryAgain()
    {
        failedTries = Town.Current.Flush() ? 0 : failedTries + 1;
        if (failedTries == TriesBeforeTelling) news = CannotWrite;
    }
}
