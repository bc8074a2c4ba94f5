namespace Wuvi.Services.Ads;

/// <summary>
/// A poster on the full screen. After a few seconds a big button comes that closes it. A film also fills a ring, and is over when that is
/// full. Either goes by itself when nobody is there. Whoever is tapped on it hops.
/// </summary>
public sealed class HousePoster : Widget, IUpdates
{
    const float SecondsBeforeClosing = 3, SecondsOfFilm = 12, SecondsOfPrize = 1.6f, SecondsOfPoster = 15;

    /// <summary>In front of the curtain.</summary>
    public const float Depth = -60;

    const int RingSteps = 48;
    const float RingRadius = 1.12f;

    /// <summary>Where the picture is hung up.</summary>
    [Own] public Node picture = null!;

    /// <summary>The frame around a poster that is no film.</summary>
    [Own] public Node paper = null!;

    /// <summary>The frame around a film.</summary>
    [Own] public Node reel = null!;

    /// <summary>The button that closes the poster.</summary>
    [Own] public Button close = null!;

    /// <summary>What a film earns, inside its ring; its clip "earned" celebrates.</summary>
    [Own] public Node prize = null!;

    /// <summary>Grows round the prize.</summary>
    [Own] public LineRenderer ring = null!;

    double begin;
    bool isFilm, canClose, hasEarned;

    /// <summary>A film's last picture has been seen.</summary>
    public event Action? SeenToItsEnd;

    public event Action? Closed;

    float Age => (float)(Stage.Time - begin);

    public void Update()
    {
        if (canClose && Age >= SecondsBeforeClosing && !hasEarned) close.Node.Show(true);
        if (isFilm) FillRing(Math.Min(Age / SecondsOfFilm, 1));
        if (isFilm && !hasEarned && Age >= SecondsOfFilm)
        {
            hasEarned = true;
            close.Node.Show(false);
            prize.Get<Animator>()!.Play("earned");
            SeenToItsEnd?.Invoke();
        }
        if (canClose && Age >= (isFilm ? SecondsOfFilm + SecondsOfPrize : SecondsOfPoster)) Close();
    }

    public override void OnPointerDown(Pointer pointer) => picture.Children[0].HopAt(ToOwnWorld(pointer.Position));

    /// <summary>The back button does what the button does, when that is there.</summary>
    public void OnBack()
    {
        if (close.IsLive) Close();
    }

    internal void Show(Template what, bool asFilm, bool canClose)
    {
        (isFilm, this.canClose, begin) = (asFilm, canClose, Stage.Time);
        Stage.Pointers.CancelAll();
        Stage.Pointers.Foremost = Node;
        var hung = what.Instantiate(picture, picture.Position);
        if (isFilm) hung.Get<Animator>()!.Play("film");
        paper.Show(!isFilm);
        reel.Show(isFilm);
        prize.Show(isFilm);
        close.Node.Show(false);
        close.Clicked += Close;
    }

    internal void Remove()
    {
        if (Stage.Pointers.Foremost.Value == Node) Stage.Pointers.Foremost = null;
        Node.SetActive(false);
        Node.Destroy();
    }

    void Close()
    {
        Remove();
        Closed?.Invoke();
    }

    /// <summary>Clockwise, from the top.</summary>
    void FillRing(float part)
    {
        while (ring.points.Count <= part * RingSteps)
        {
            var (sine, cosine) = MathF.SinCos(ring.points.Count * MathF.Tau / RingSteps);
            ring.points.Add(new Vector2(sine, cosine) * RingRadius);
        }
    }
}
