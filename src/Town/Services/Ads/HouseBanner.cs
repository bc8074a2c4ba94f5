/*
 * Shows one strip from the content at the top or bottom of the view. Load asks the network for a
 * picture and builds the node when the answer comes; Show and Hide only record the wish, and
 * Refresh applies it as soon as there is a strip.
 */
namespace Wuvi.Services.Ads;

/// <summary>A drawn strip, made as large as the unit asks for.</summary>
sealed class HouseBanner(HouseNetwork network, string unit, Vector2 size, AdPosition position) : IBannerView
{
    /// <summary>Behind every panel and button.</summary>
    const float Depth = 9;

    static readonly Vector2 drawn = new(840, 120);

    Link<Node> strip;
    bool isWanted, isDestroyed;

    public event Action<AdEvent, string>? Happened;

    public Vector2 Size => drawn * Scale;

    /// <summary>
    /// The smaller ratio keeps the drawing's shape within the unit's size: for 420 by 100 it is
    /// min(0.5, 0.83) = 0.5, which makes a strip of 420 by 60.
    /// </summary>
    float Scale => Math.Min(size.X / drawn.X, size.Y / drawn.Y);

    public void Load() => network.Find(unit, list => list.strips, (picture, error) =>
    {
        // The answer comes later, so the banner may be gone by then.
        if (isDestroyed) return;
        if (picture == null)
        {
            Happened?.Invoke(AdEvent.FailedToLoad, error!);
            return;
        }
        network.Stage.Screen?.Prepare(Renderer.SpritesBelow(picture.Root));
        // Distance of the strip's centre from the middle, so that its outer side meets the view's
        // edge.
        float height = (Units.View.Y - Size.Y) / 2 / Units.PerWorldUnit;
        var node = picture.Instantiate(network.Stage.Overlay, new(0, position == AdPosition.Top ? height : -height, Depth));
        node.Scale = new(Scale);
        node.Get<Button>()!.Clicked += () => Happened?.Invoke(AdEvent.Clicked, "");
        strip = node;
        Refresh();
        Happened?.Invoke(AdEvent.Loaded, node.Name);
    });

    public void Show()
    {
        isWanted = true;
        Refresh();
    }

    public void Hide()
    {
        isWanted = false;
        Refresh();
    }

    public void Destroy()
    {
        isDestroyed = true;
        strip.Value?.SetActive(false);
        strip.Value?.Destroy();
    }

    void Refresh() => strip.Value?.Show(isWanted);
}
