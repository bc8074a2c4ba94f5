using Wuvi.Services;
using Wuvi.Services.Ads;
using Wuvi.Shell.Screens;

namespace Wuvi.Shell.Travel;

// What may stand in the way back: an advertisement now and then, and at home the question whether to leave.
public sealed partial class GameManager_2
{
    public const string ShowInterstitial = "showInterstitial";

    DateTime nextInterstitialTime;
    TimedTask? leaving;

    /// <summary>The least number of seconds between two advertisements.</summary>
    public int interstitialInterval { get; set; } = 60;

    bool IsInterstitialDue => Town.Current.Now >= nextInterstitialTime;

    /// <summary>Ends at once when none is due or none is to be had.</summary>
    public Steps RequestInterstitialAd(Action? action = null)
    {
        if (IsInterstitialDue && AdsHandler.Instance.ShowInterstitialAd(out var viewer))
        {
            // However it goes wrong, its viewer does not say so for ever.
            yield return Wait.Until(() => viewer.State != AdLoadState.Showing);
            ResetInterstitialInterval();
        }
        action?.Invoke();
    }

    /// <summary>Silences everything while an advertisement covers the view.</summary>
    public void MuteSoundCallBack() => Stage.IsSilenced = true;

    public void PlaySoundCallBack() => ApplyGlobalVolume();

    /// <summary>The time counts from the end of the last one, also of a film.</summary>
    public void ResetInterstitialInterval() => nextInterstitialTime = Town.Current.Now.AddSeconds(interstitialInterval);

    public void OnRemoteConfigFetchComplete()
    {
        long seconds = PluginManager.Instance.RemoteConfigManager.GetIntValue("Wuvi2_InterstitialInterval");
        interstitialInterval = (int)Math.Clamp(seconds, 0, int.MaxValue);
        Log.Info($"Interstitial Interval from RemoteConfig:{interstitialInterval}");
    }

    public void AskToLeave()
    {
        if (leaving is not { IsRunning: true }) leaving = Run(RequestInterstitialAd(ShowExitDialog));
    }

    static void ShowExitDialog()
    {
        // A poster may have come first, and the child may have gone on meanwhile.
        if (IsSceneLoading || ScreenManager.IsOpen || SceneBuilder.Instance.GetInteractiveSystem()?.Layout?.Name != SceneNames.HomeScreen)
            return;
        var texts = LocalizationManager.Instance;
        string warning = Town.Current.Flush() ? "" : DiskWatch.CannotWrite + "<br>";
        PluginManager.Instance.UI.showDialog(
            "Wuvi", warning + texts.GetText("exit_message", "Do you want to exit?"),
            [texts.GetText("yes", "Yes"), texts.GetText("no", "No")],
            answer =>
            {
                if (answer == 0) Town.Current.Quit();
            },
            "shell/answers#leave", "shell/answers#stay");
    }
}
