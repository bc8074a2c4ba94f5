using Wuvi.Services;

namespace Wuvi.Kit.Promotion;

/// <summary>Leads to one page. Without one in the settings, it is not there.</summary>
public sealed class URLRedirect : IOTapTarget
{
    static string WuviIlandPromo => Town.Current.Surroundings.Services.Promotion.IslandPage;

    /// <summary>The tap is used up.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlaySound("button");
        PluginManager.Instance.UI.OpenBehindGate(WuviIlandPromo);
        return true;
    }

    protected override void Awake()
    {
        base.Awake();
        Node.SetActive(WuviIlandPromo != "");
    }
}
