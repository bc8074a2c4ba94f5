namespace Wuvi.Kit.Panels;

/// <summary>The panel of a <see cref="MiniGame"/>. Its own two operations never interrupt a slide.</summary>
public sealed class MiniGameController : GamePanel
{
    /// <summary>Places in the room for the content, outside and inside; left out, it comes to the view wherever that is.</summary>
    [Own] public Node? startTransform, endTransform;

    /// <summary>It slides in as soon as it is made.</summary>
    public bool simulateTap;

    (Vector2 Start, Vector2 End)? markers;

    /// <summary>A slide in has finished; a slide out has.</summary>
    public event Action? OnGameStarted, OnGameEnded;

    /// <summary>Whether the next slide goes out. Writing it moves nothing.</summary>
    public bool IsInsideScene { get; set; }

    public bool IsMiniGameMoving => IsMoving;

    /// <summary>Slides to the other end, whichever that is.</summary>
    public void StartGame()
    {
        if (IsMoving) return;
        Openness = IsInsideScene ? 1 : 0;
        Move(open: !IsInsideScene);
    }

    /// <inheritdoc cref="StartGame"/>
    public void EndGame() => StartGame();

    protected override void Awake()
    {
        if (startTransform != null && endTransform != null)
            markers = (startTransform.Position.AsVector2(), endTransform.Position.AsVector2());
        base.Awake();
        // Not at once, for the parts on it have yet to wake.
        if (simulateTap) Node.Parent!.Run(StartSoon());
    }

    protected override (Vector2 Away, Vector2 Open) Way() => markers ?? base.Way();

    protected override void Arrive(bool isOpen)
    {
        IsInsideScene = isOpen;
        (isOpen ? OnGameStarted : OnGameEnded)?.Invoke();
        base.Arrive(isOpen);
    }

    protected override void Lower()
    {
        IsInsideScene = false;
        base.Lower();
    }

    Steps StartSoon()
    {
        yield return Wait.Frame;
        StartGame();
    }
}
