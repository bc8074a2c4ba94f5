namespace Wuvi.Services.Ads;

/// <summary>One showing of a poster, still or as a film.</summary>
sealed class HouseAd(HouseNetwork network, Template picture, bool isFilm) : IFullScreenAd
{
    Link<HousePoster> poster;
    bool isUsed;

    public event Action<AdEvent, string>? Happened;

    public string ResponseInfo => picture.Root.Name;

    public bool CanShow => !isUsed;

    public void Show(Action<string, double>? earned)
    {
        isUsed = true;
        if (network.Trouble == Trouble.FailsToOpen) Happened?.Invoke(AdEvent.FailedToOpen, "told to fail");
        if (network.Trouble is Trouble.FailsToOpen or Trouble.NeverOpens) return;
        var shown = network.Open(picture, isFilm);
        poster = shown;
        shown.SeenToItsEnd += () => earned?.Invoke("gift", 1);
        shown.Closed += () => Happened?.Invoke(AdEvent.Closed, "");
        Happened?.Invoke(AdEvent.Opened, "");
        Happened?.Invoke(AdEvent.ImpressionRecorded, "");
    }

    public void Destroy()
    {
        Happened = null;
        poster.Value?.Remove();
    }
}
