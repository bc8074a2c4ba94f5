using Wuvi.Services;
using Wuvi.Services.Promotion;

namespace Wuvi.Kit.Promotion;

/// <summary>
/// A billboard that shows another game every ten seconds, and leads to the page of the one that it shows. Only those whose page the
/// settings name take part; without any, there is no billboard.
/// </summary>
public sealed class OnTapMoreApps : IOTapTarget
{
    const float SecondsForEach = 10;
    const string Medium = "moreapps";

    /// <summary>A picture of each game.</summary>
    public List<Sprite> iconSprite = [];

    /// <summary>In the same order, the names under which the settings have their pages.</summary>
    public List<string> appName = [];

    /// <summary>Shows the picture of the present game.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    int index;

    static PromotionSettings Settings => Town.Current.Surroundings.Services.Promotion;

    int[] Offered => [.. appName.Index().Where(app => Settings.StorePages.ContainsKey(app.Item)).Select(app => app.Index)];

    public override void Init()
    {
        base.Init();
        if (Offered is [var first, ..]) Show(first);
        ChangeLink();
    }

    /// <summary>Goes on to another picture from time to time.</summary>
    public void ChangeLink() => Run(ChangeApp());

    /// <summary>The tap also reaches what lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlaySound("button");
        if (Settings.StorePages.TryGetValue(appName[index], out string? page))
            PluginManager.Instance.UI.OpenBehindGate(PromotionSettings.Referred(page, PromotionSettings.Source, Medium, Settings.Campaign));
        return base.OnTap(point, pointerId);
    }

    protected override void Awake()
    {
        base.Awake();
        Node.SetActive(Offered.Length > 0);
    }

    protected override void Check(SettingsCheck check)
    {
        if (iconSprite.Count != appName.Count) check.Mistake(nameof(appName), "each picture needs one name, in the same order");
    }

    Steps ChangeApp()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsForEach);
            Show(Offered[Stage.Random.Next(Offered.Length)]);
        }
    }

    void Show(int app) => spriteRenderer.sprite = iconSprite[index = app];
}
