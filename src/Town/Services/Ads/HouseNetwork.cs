namespace Wuvi.Services.Ads;

/// <summary>How the house network goes wrong, if it is told to.</summary>
public enum Trouble { None, LoadFails, NeverAnswers, FailsToOpen, NeverOpens, NeverCloses }

/// <summary>
/// The town's own advertising network. It shows drawn posters of the town's places, which lie in the content, so it asks no other machine
/// and knows nothing of who looks at them.
/// </summary>
public sealed class HouseNetwork : Component, IAdNetwork
{
    /// <summary>One poster and one strip, always the same.</summary>
    public const string TestUnit = "ads/test";

    const float SecondsToLoad = 0.5f, SecondsToWake = 0.2f;

    Link<HousePoster> open;
    int turn;

    /// <summary>How it goes wrong, for tests.</summary>
    public Trouble Trouble { get; set; }

    /// <summary>As any network's, its advertisements don't come when the plug is pulled.</summary>
    public bool IsReachable => !Town.Current.Web.IsUnplugged;

    /// <summary>What covers the screen.</summary>
    public HousePoster? OnScreen => open;

    /// <summary>What every poster hangs in.</summary>
    internal Template Stand => Stage.Content.FindTemplate("ads/poster")!;

    public void Initialize(bool isChildDirected, Action<IReadOnlyDictionary<string, int>> whenDone) =>
        this.Invoke(() => whenDone(new Dictionary<string, int> { [nameof(HouseNetwork)] = 1 }), SecondsToWake);

    public void LoadInterstitial(string unit, Action<IFullScreenAd?, string?> answer) => Load(unit, isFilm: false, answer);

    public void LoadRewarded(string unit, Action<IFullScreenAd?, string?> answer) => Load(unit, isFilm: true, answer);

    public IBannerView CreateBanner(string unit, Vector2 size, AdPosition position) => new HouseBanner(this, unit, size, position);

    public bool OnBack()
    {
        OnScreen?.OnBack();
        return OnScreen != null;
    }

    /// <summary>The answer is the next picture of the unit, or an error; or none ever comes.</summary>
    internal void Find(string unit, Func<PosterList, List<Template>> kind, Action<Template?, string?> answer)
    {
        if (Trouble == Trouble.NeverAnswers) return;
        this.Invoke(() =>
        {
            var pictures = Stage.Content.FindTemplate(unit)?.Get<PosterList>() is { } list ? kind(list) : [];
            string? error = Trouble == Trouble.LoadFails ? "told to fail"
                : !IsReachable ? "there is no network"
                : pictures.Count == 0 ? $"there is no unit \"{unit}\"" : null;
            // Another one begins each day.
            var picture = error == null ? pictures[(Town.Current.Now.DayOfYear + turn++) % pictures.Count] : null;
            answer(picture, error);
        }, SecondsToLoad);
    }

    internal HousePoster Open(Template picture, bool isFilm)
    {
        var poster = Stand.Instantiate(Stage.Overlay, new(0, 0, HousePoster.Depth)).Get<HousePoster>()!;
        poster.Show(picture, isFilm, canClose: Trouble != Trouble.NeverCloses);
        open = poster;
        return poster;
    }

    void Load(string unit, bool isFilm, Action<IFullScreenAd?, string?> answer) => Find(
        unit, list => list.posters, (picture, error) => answer(picture == null ? null : new HouseAd(this, picture, isFilm), error));
}
