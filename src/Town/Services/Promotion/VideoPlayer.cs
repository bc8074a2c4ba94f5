namespace Wuvi.Services.Promotion;

/// <summary>
/// Fetches a <see cref="Film"/> from afar and shows it, over and over. The other VideoPlayer, in Worlds/Cinema, is the cinema's projector.
/// </summary>
public sealed class VideoPlayer : Component, IUpdates
{
    const int MostBytes = 4 << 20;

    /// <summary>Width and height of the screen.</summary>
    [Size] public Vector2 size = Vector2.One;

    Film? film;
    double start;

    /// <summary>The film cannot be had, and why.</summary>
    public event Action<string>? ErrorReceived;

    /// <summary>Where the film is.</summary>
    public string Url { get; set; } = "";

    /// <summary>The film has arrived and can be played.</summary>
    public bool IsPrepared => film != null;

    public bool IsPlaying => TargetTexture != null;

    /// <summary>What shows the film.</summary>
    [field: Own]
    SpriteRenderer? TargetTexture { get; set; }

    public void Prepare() => Run(Fetch());

    /// <summary>Playing a film that is playing changes nothing.</summary>
    public void Play(SpriteRenderer target)
    {
        if (TargetTexture == target) return;
        (TargetTexture, start) = (target, Stage.Time);
    }

    public void Update() => TargetTexture?.sprite = film!.At(Stage.Time - start);

    Steps Fetch()
    {
        var (answer, room) = (Town.Current.Web.Get(Url, MostBytes), size);
        yield return Wait.Until(() => answer.IsDone);
        var reading = Stage.InBackground(() => answer.Error == null ? Film.Read(answer.Bytes, answer.Address, room) : null);
        yield return Wait.Until(() => reading.IsCompleted);
        if (reading.Result is { } whole)
        {
            Stage.Screen?.PrepareToStay(whole.Frames);
            film = whole;
        }
        else ErrorReceived?.Invoke($"{Url}: {answer.Error ?? "it is no film"}");
    }
}
