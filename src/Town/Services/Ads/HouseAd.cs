/*
 * Plays one picture of the house network as a full-screen advertisement and reports what becomes
 * of it. Show starts Open, which has the sprites prepared, lets the network hang up a HousePoster
 * and passes that poster's events on as advertisement events.
 */
namespace Wuvi.Services.Ads;

/// <summary>One showing of a poster, still or as a film.</summary>
sealed class HouseAd(HouseNetwork network, Template picture, bool isFilm) : IFullScreenAd
{
    const float LongestPainting = 1.5f;

    Link<HousePoster> poster;
    bool isUsed, isDestroyed;

    public event Action<AdEvent, string>? Happened;

    public string ResponseInfo => picture.Root.Name;

    public bool CanShow => !isUsed;

    public void Show(Action<string, double>? earned)
    {
        // Set before the outcome is known, so an advertisement that fails to open is spent too.
        isUsed = true;
        if (network.Trouble == Trouble.FailsToOpen) Happened?.Invoke(AdEvent.FailedToOpen, "told to fail");
        else if (network.Trouble != Trouble.NeverOpens) network.Run(Open(earned));
    }

    public void Destroy()
    {
        isDestroyed = true;
        // With no listeners left, removing the poster raises no Closed.
        Happened = null;
        poster.Value?.Remove();
    }

    /// <summary>It is painted in the background first, so that no picture is held up.</summary>
    Steps Open(Action<string, double>? earned)
    {
        var screen = network.Stage.Screen;
        screen?.Prepare(Renderer.SpritesBelow(picture.Root).Union(Renderer.SpritesBelow(network.Stand.Root)));
        // Goes on at once without a screen, since null is not false, and after 1.5 seconds even if
        // the painting isn't done.
        yield return Wait.Until(() => screen?.IsReady != false, LongestPainting);
        // Destroy may have been called during the wait, when there was no poster yet to remove.
        if (isDestroyed) yield break;
        var shown = network.Open(picture, isFilm);
        poster = shown;
        shown.SeenToItsEnd += () => earned?.Invoke("gift", 1);
        shown.Closed += () => Happened?.Invoke(AdEvent.Closed, "");
        Happened?.Invoke(AdEvent.Opened, "");
        Happened?.Invoke(AdEvent.ImpressionRecorded, "");
    }
}
