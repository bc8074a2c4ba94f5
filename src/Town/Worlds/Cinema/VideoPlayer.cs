namespace Wuvi.Worlds.Cinema;

/// <summary>
/// A projector: it threads one film after the other, and shows it within the edge of its screen. Its films lie in the package; the other
/// VideoPlayer, in Services/Promotion, fetches one from afar.
/// </summary>
public sealed class VideoPlayer : Component
{
    const float SecondsToThread = 1.6f;

    /// <summary>The edge of the screen. Films are drawn around the place of this component.</summary>
    [Own] public SpriteMask mask = null!;

    [Own] Video? film;
    [Own] AudioSource speaker = null!;
    double preparedAt = double.PositiveInfinity;

    /// <summary>The film that is in it.</summary>
    public Video? clip
    {
        get => film;
        set
        {
            Stop();
            (film, preparedAt) = (value, double.PositiveInfinity);
        }
    }

    public bool isPrepared => Stage.Time >= preparedAt;

    public bool isPlaying => film is { IsDestroyed: false, IsPlaying: true };

    /// <summary>Makes a film ready for later, out of sight.</summary>
    public Video? Load(Template template)
    {
        var node = template.Instantiate(Node, Node.Position);
        foreach (var part in node.GetAllBelow<Renderer>(includeInactive: true)) part.mask = mask;
        node.SetActive(false);
        return node.GetBelow<Video>(includeInactive: true);
    }

    public void SetTargetAudioSource(AudioSource source) => speaker = source;

    public void Prepare() => preparedAt = Stage.Time + SecondsToThread;

    public void Play()
    {
        if (film == null) return;
        film.Node.SetActive(true);
        film.SetTargetAudioSource(speaker);
        film.Play();
    }

    public void Stop()
    {
        if (film is not { IsDestroyed: false }) return;
        film.Stop();
        film.Node.SetActive(false);
    }
}
