using Wuvi.Services;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Home;

/// <summary>The first thing that moves: it asks what a grown-up must be asked, plays, and hands over to the intro.</summary>
public sealed class SplashScreen : Component
{
    const float LongestWaitForConsent = 10;

    /// <summary>The film that is shown first.</summary>
    [Own] public Video vp = null!;

    /// <summary>The intro, which follows the first film.</summary>
    [Own] public SkipVideo intro = null!;

    protected override void Awake() => vp.Ended += intro.Play;

    protected override void OnEnable() => Run(StartVideo());

    Steps StartVideo()
    {
        yield return Wait.Until(() => !SceneBuilder.Instance.IsTravelling);
        // A grown-up who reads a question has time; otherwise the wait has an end.
        var plugin = PluginManager.Instance;
        int ticksLeft = Stage.TicksIn(LongestWaitForConsent);
        while (!plugin.Ads.IsConsentStatusSet && ticksLeft > 0)
        {
            yield return Wait.Frame;
            if (plugin.UI.Open == null) ticksLeft--;
        }
        yield return Wait.Until(() => ScreenManager.instance.CurrentScreen == null);
        if (GameUpdater.HasOldFiles) ScreenManager.Open<GameUpdater>("OldSaves");
        yield return Wait.Until(() => ScreenManager.instance.CurrentScreen == null);
        vp.Play();
    }
}
