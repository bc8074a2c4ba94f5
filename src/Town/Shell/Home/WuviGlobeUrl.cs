using Wuvi.Services;
using Wuvi.Services.Promotion;

namespace Wuvi.Shell.Home;

/// <summary>The globe on the home screen, which leads to one page. Without one in the settings, it is not there.</summary>
public sealed class WuviGlobeUrl : Component
{
    const string Referral = "globe_moreapps";

    /// <summary>The globe's button.</summary>
    [Own] public Button wuviGlobe = null!;

    static PromotionSettings Settings => Town.Current.Surroundings.Services.Promotion;

    protected override void Awake()
    {
        wuviGlobe.Node.Show(Settings.GlobePage != "");
        wuviGlobe.Clicked += () =>
        {
            string page = PromotionSettings.Referred(Settings.GlobePage, Referral, Settings.Campaign, Referral);
            PluginManager.Instance.UI.OpenBehindGate(page);
        };
    }
}
