namespace Wuvi.Kit.Puzzles;

/// <summary>
/// A crayon of an <see cref="IMazeBoard"/>: it draws a trail to its end. When it touches a wall or is let go too early, it walks back along
/// that.
/// </summary>
public abstract class IMazeCrayon : IObject
{
    /// <summary>The way between two points of the trail; on its way back it takes one of them a tick.</summary>
    const float Step = 0.11f;

    /// <summary>It stays at the wall for so long, or a short trail would be gone before anybody had seen why.</summary>
    const float SecondsAtWall = 0.45f;

    /// <summary>Where it has to go.</summary>
    [Own] public Collider endCollider2D = null!;

    /// <summary>The walls of the maze, which the crayon must not touch.</summary>
    [Own] public Collider obsticleCollider2D = null!;

    /// <summary>The trail that the crayon draws.</summary>
    [Own] public LineRenderer _lineRenderer = null!;

    /// <summary>How often it may touch a wall before the sheet is put away.</summary>
    public int noOfAttempt = 3;

    /// <summary>Heard when it touches a wall, and when it arrives.</summary>
    [SoundKey] public string? wallSound, endSound;

    [Own] protected IMazeBoard? _mazeManager;
    Vector3 startPosition;
    int attempt;

    public bool reachedEndPoint { get; private set; }

    /// <summary>It follows the finger. After a wall it does so only at the next press.</summary>
    public bool isInteractive
    {
        get => !isStatic;
        private set => isStatic = !value;
    }

    List<Vector2> _journey => _lineRenderer.points;

    public override void Init()
    {
        (id, isWallMount, isInteractive, startPosition) = (ID.MAZE_CRAYON, true, true, LocalPosition);
        _mazeManager = Node.GetAbove<IMazeBoard>();
    }

    /// <summary>It stays on its sheet.</summary>
    public override void OnSelected()
    {
        iSystem.Tell(Happening.Selected, this);
        moveTask?.Stop();
        PlayPickSound();
    }

    public override void OnReleased() { }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (!isInteractive || IsMoving || base.OnPointerDown(point, pointerId) == null) return null;
        _journey.Clear();
        UpdateLineRenderer();
        return this;
    }

    /// <summary>It comes after the finger, so its way is looked at here and not when the finger moves.</summary>
    public override void IUpdate()
    {
        var before = Position.AsVector2();
        base.IUpdate();
        if (IsSelected && isInteractive) Draw(before, Position.AsVector2());
    }

    /// <summary>Its sheet stays where it is, and whatever it leaped here would be no way that is looked at.</summary>
    public override void AutoScrolled() { }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        if (!reachedEndPoint)
        {
            if (!IsMoving) ReturnToStartPoint();
        }
        else OnLeftAtEnd();
        return this;
    }

    public void ReturnToStartPoint() => ReturnToStartPoint(0);

    /// <summary>The trail reaches to where it is.</summary>
    public void UpdateLineRenderer() => _journey.Add(OnPaper(Position.AsVector2()));

    /// <summary>It is at its end, and the finger still on it.</summary>
    protected virtual void OnArrived() { }

    /// <summary>Let go at its end, each time.</summary>
    protected virtual void OnLeftAtEnd() { }

    /// <summary>In short steps, or a quick finger would leap the walls.</summary>
    void Draw(Vector2 from, Vector2 to)
    {
        int steps = (int)(Vector2.Distance(from, to) / Step) + 1;
        for (int step = 1; step <= steps; step++)
        {
            var place = Vector2.Lerp(from, to, (float)step / steps);
            if (obsticleCollider2D.Contains(place))
            {
                TouchWall(place);
                return;
            }
            if (Vector2.Distance(OnPaper(place), _journey[^1]) >= Step) _journey.Add(OnPaper(place));
            if (!endCollider2D.Contains(place)) continue;
            Arrive();
            return;
        }
    }

    void TouchWall(Vector2 place)
    {
        Node.Position = new(place, Position.Z);
        iSystem.Audio.PlayOneShot(wallSound);
        Node.SayNo("blank");
        ReturnToStartPoint(SecondsAtWall);
        if (++attempt < noOfAttempt) return;
        attempt = 0;
        _mazeManager?.CloseCanvas();
    }

    void Arrive()
    {
        (reachedEndPoint, isInteractive) = (true, false);
        Node.Position = new(endCollider2D.Bounds.Centre, Position.Z);
        UpdateLineRenderer();
        iSystem.Audio.PlayOneShot(endSound);
        Squash(-3);
        OnArrived();
    }

    void ReturnToStartPoint(float delay)
    {
        isInteractive = false;
        MoveAlong(WalkBack(delay));
    }

    Steps WalkBack(float delay)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        while (_journey.Count > 0)
        {
            Node.Position = _lineRenderer.Node.ToWorld(new(_journey[^1], 0)).SetZ(Position.Z);
            _journey.RemoveAt(_journey.Count - 1);
            yield return Wait.Frame;
        }
        LocalPosition = startPosition;
        // A finger that still holds it has to let go first.
        isInteractive = !IsSelected;
    }

    Vector2 OnPaper(Vector2 place) => _lineRenderer.Node.ToLocal(new(place, 0)).AsVector2();
}
