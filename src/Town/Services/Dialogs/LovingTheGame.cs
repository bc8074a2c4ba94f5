using Wuvi.Shell.Screens;

namespace Wuvi.Services.Dialogs;

/// <summary>
/// Asks the grown-ups for stars once a child has played for some minutes, and only in a quiet moment. Without a store page it never does.
/// </summary>
public sealed class LovingTheGame : Component
{
    public const string RATE_THE_APP = "RATE_THE_APP";

    const float timeToDisplay = 180, MostTimeKept = 150, QuietSeconds = 1.5f;

    float time;
    TimedTask? waiting;

    /// <summary>The scene that is played in; each puts itself here.</summary>
    public Link<InteractiveSystem> interactiveSystem { get; set; }

    public static bool IsRated
    {
        get => Town.Current.Preferences.GetInt(RATE_THE_APP, 0) == 1;
        set => Town.Current.Preferences.Set(RATE_THE_APP, value ? 1 : 0);
    }

    static IPromptHost Host => (IPromptHost)PluginManager.Instance.Host;

    /// <summary>Whoever plays a game on a panel is not to be asked either: it would end there, and cost the child's coin.</summary>
    bool IsQuiet => interactiveSystem.Value is { Foreground.Value: null } && Stage.Pointers is { Down.Count: 0, IsBlocked: false }
        && !ScreenManager.IsOpen && PluginManager.Instance.UI.Open == null;

    /// <summary>A room is open. Time played adds up over rooms.</summary>
    public void tryShowDialog()
    {
        if (Town.Current.Surroundings.Services.StorePage == "" || IsRated || Host.isRateUsDialogPopped || Host.Count <= 0) return;
        if (waiting is not { IsRunning: true }) waiting = Run(WaitForQuiet());
    }

    /// <summary>The child has left play.</summary>
    public void StopTimer()
    {
        if (waiting == null) return;
        waiting.Stop();
        Host.isRateUsDialogPopped = false;
        time = Math.Clamp(time, 0, MostTimeKept);
    }

    Steps WaitForQuiet()
    {
        for (; time < timeToDisplay; time += Stage.TickSeconds) yield return Wait.Frame;
        // A finger that comes back meanwhile holds something, which the panel would take out of the child's hand.
        for (int left = Stage.TicksIn(QuietSeconds); left > 0; left = IsQuiet ? left - 1 : Stage.TicksIn(QuietSeconds))
            yield return Wait.Frame;
        Host.isRateUsDialogPopped = true;
        PluginManager.Instance.UI.ShowRateUsWithFeedback(OnAnswered);
    }

    void OnAnswered(bool isRated)
    {
        if (isRated) IsRated = true;
        else (Host.Count, Host.isRateUsDialogPopped) = (0, false);
        Node.Destroy();
    }
}
