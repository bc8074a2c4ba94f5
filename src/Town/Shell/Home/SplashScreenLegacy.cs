using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Home;

/// <summary>A splash that only stands still for a while, before the intro.</summary>
public sealed class SplashScreenLegacy : Component
{
    /// <summary>For how many seconds it is seen.</summary>
    public float loadingDelay;

    protected override void OnEnable() => Run(Linger());

    Steps Linger()
    {
        yield return Wait.Until(() => !SceneBuilder.Instance.IsTravelling);
        yield return Wait.Seconds(loadingDelay);
        GameManager_2.Instance.HomeStack();
        GameManager_2.Instance.StartAt(SceneNames.Intro);
    }
}
