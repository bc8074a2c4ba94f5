namespace Wuvi.Kit.Panels;

/// <summary>
/// A board that slides or grows into the middle of the view, with the town's close button on the upper right corner of its box.
/// While it is up the room waits behind a <see cref="Veil"/>; while it is away, all that is on it rests.
/// </summary>
[NeedsCollider]
public class GamePanel : Component, ILateUpdates, IShowsSprites, IRunsUntilStopped
{
    const string CloseButtonTemplate = "kit/close-button";

    /// <summary>The most depth that its layers may take up.</summary>
    internal const float Thickness = 4;

    /// <summary>A little low, to stay clear of the buttons along the view's upper edge.</summary>
    static readonly Vector2 BelowMiddle = new(0, -0.4f), CornerInset = new(0.35f);

    /// <summary>What comes into view; left out, its own node.</summary>
    [Own] public Node? contentTransform;

    /// <summary>Where it slides in from, measured from its place in the view; left out, from above.</summary>
    [Span] public Vector2 slidesFrom = new(0, 12);

    /// <summary>It grows out of the middle of this instead of sliding.</summary>
    public Link<Node> growsFrom;

    /// <summary>How long it takes to come or go.</summary>
    public float seconds = 1;

    /// <summary>How it moves as it comes and goes.</summary>
    public Ease easeCurve = Ease.EaseInOutCubic;

    /// <summary>Parts of the room that fingers still reach beside it, such as an opener whose second tap closes it.</summary>
    public Links<Node> stillTouchable = new();

    [Own] InteractiveSystem? iSystem;
    Link<Veil> veil;
    TimedTask? move, waiting;
    Vector2 fromBoxCentre;

    /// <summary>It begins to come; it has arrived; it begins to go; it has left.</summary>
    public event Action? Opening, Opened, Closing, Closed;

    /// <summary>It is in the view, or on its way there.</summary>
    public bool IsOpen { get; private set; }

    public bool IsMoving => move is { IsRunning: true };

    /// <summary>From 0, away, to 1.</summary>
    public float Openness { get; protected set; }

    public Node Content => contentTransform ?? Node;

    public IEnumerable<Sprite> Sprites => Node.Stage == null ? [] : Veil.Sprites;

    internal float Depth { get; set; }

    /// <summary>One that is leaving turns back from where it is.</summary>
    public void Open()
    {
        if (!IsOpen) Move(open: true);
    }

    /// <summary>One that is coming turns back from where it is.</summary>
    public void Close()
    {
        waiting?.Stop();
        if (IsOpen) Move(open: false);
    }

    public void Toggle() => Move(!IsOpen);

    void IRunsUntilStopped.Stop() => Close();

    /// <summary>The view may still sink or shake.</summary>
    public void LateUpdate()
    {
        if (veil.Value != null) Place();
    }

    /// <summary>Whether its box, where it is now, has that point.</summary>
    internal bool IsOver(Vector2 point) =>
        Bounds.Around(Content.Position.AsVector2() - fromBoxCentre, Get<Collider>()!.Bounds.Size).Contains(point);

    protected override void Awake()
    {
        iSystem = Node.GetAbove<InteractiveSystem>();
        // Its words and its close button are the same way round in furniture that is mirrored.
        Node.Scale = Vector2.Abs(Node.Scale);
        var box = Get<Collider>()!.Bounds;
        fromBoxCentre = Content.Position.AsVector2() - box.Centre;
        var corner = new Vector3(box.Max - CornerInset, Content.Position.Z - Thickness * 0.9f);
        if (Node.GetBelow<IPanelCloser>(includeInactive: true) is { } closer) closer.Node.Position = corner;
        else Stage.Content.FindTemplate(CloseButtonTemplate)!.Instantiate(Content, corner).Get<Button>()!.Clicked += Close;
        Content.Shines = true;
        Content.Show(false);
    }

    /// <summary>Hidden or destroyed while it is up, it gives the room back and is away from then on.</summary>
    protected override void OnDisable()
    {
        if (veil.Value != null) Lower();
    }

    /// <summary>Where it is when it is away, and when it is open.</summary>
    protected virtual (Vector2 Away, Vector2 Open) Way()
    {
        var open = iSystem!.Camera.Node.Position.AsVector2() + BelowMiddle + fromBoxCentre;
        if (growsFrom.Value is not { } source) return (open + slidesFrom, open);
        return (source.Get<Collider>()?.Bounds.Centre ?? source.Position.AsVector2(), open);
    }

    protected void Move(bool open)
    {
        if (iSystem == null || Content.Parent is not { ActiveInTree: true }) return;
        waiting?.Stop();
        if (open && !iSystem.IsReady)
        {
            waiting = Content.Parent.Run(OpenInLoadedScene());
            return;
        }
        move?.Stop();
        IsOpen = open;
        Content.Show(true);
        // Made in the middle of play, it was hidden before the scene could adopt its parts.
        foreach (var part in Content.GetAllBelow<IEntity>()) part.SetISystem(iSystem);
        if (veil.Value == null) veil = Veil.Behind(this, iSystem);
        iSystem.Audio.PlayOneShot(iSystem.Audio.GetAudioClip(open ? "slide up" : "slide down"));
        move = Run(Travel(Openness, open ? 1 : 0));
        (open ? Opening : Closing)?.Invoke();
    }

    protected virtual void Arrive(bool isOpen) => (isOpen ? Opened : Closed)?.Invoke();

    /// <summary>It is away, whether it has left or was hidden.</summary>
    protected virtual void Lower()
    {
        veil.Value?.Remove(this);
        (veil, IsOpen, Openness) = (null, false, 0);
        Content.Show(false);
    }

    /// <summary>The room that it holds still must be all there, with its drawer and its arrows.</summary>
    Steps OpenInLoadedScene()
    {
        yield return Wait.Until(() => iSystem!.IsReady);
        waiting = null;
        Open();
    }

    Steps Travel(float from, float to)
    {
        var curve = Easing.GetEasingFunction(easeCurve);
        int ticks = Math.Max(1, Stage.TicksIn(seconds * Math.Abs(to - from)));
        for (int tick = 1; tick <= ticks; tick++)
        {
            Openness = curve(from, to, tick / (float)ticks);
            Place();
            yield return Wait.Frame;
            // Not at once, for it may have been set off from within a drag or a drop.
            if (tick == 1) Stage.Pointers.CancelAll();
        }
        (Openness, move) = (to, null);
        if (!IsOpen) Lower();
        Arrive(IsOpen);
    }

    void Place()
    {
        var (away, open) = Way();
        Content.Position = new(Vector2.Lerp(away, open, Openness), Depth);
        if (growsFrom.Value != null) Content.Flourish.Stretch = new(Math.Max(Openness, 0.01f));
    }
}
