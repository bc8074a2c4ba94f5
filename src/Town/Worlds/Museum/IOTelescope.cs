using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Museum;

/// <summary>A telescope. Whoever sits down at its eyepiece looks into it: the view dives in, and there is a sky to roam.</summary>
public sealed class IOTelescope : IOTapTarget, IStartsAnew
{
    /// <summary>How near the view comes, as a part of its usual size.</summary>
    const float ClosestView = 0.5f / Camera.NormalSize;

    /// <summary>A scene that opens seats people too, and they wait for a tap.</summary>
    const float QuietSeconds = 0.7f;

    const float PansPerSecond = 2, NearEnough = 0.05f, StepOfTheZoom = 0.05f;

    /// <summary>The seat at its eyepiece.</summary>
    [Own] public IOChair chair = null!;

    /// <summary>The panel with the sky, on which lies a <see cref="TelescopeLens"/>.</summary>
    public Link<GamePanel> solarBG;

    /// <summary>Heard on the way in, and on the way out.</summary>
    [SoundKey] public string? zoomInSound, zoomOutSound;

    TimedTask? zoom;
    int quietUntil;

    /// <summary>The sky is open.</summary>
    public bool isTelescopeActive => solarBG.Value is { IsOpen: true };

    public override bool IsAtRest => !IsZooming;

    bool IsZooming => zoom is { IsRunning: true };

    public override void Init()
    {
        base.Init();
        chair.OnObjectAdded += LookIntoTelescope;
    }

    /// <summary>Whoever sits there already looks again. An empty seat shows that it wants somebody.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (chair.Node.HeldObjects().Find(sitter => sitter.IsCharacter) is { } someone) LookIntoTelescope(someone);
        else chair.Node.SayNo();
        return true;
    }

    public override void OnRoomReady() => quietUntil = Stage.Frame + Stage.TicksIn(QuietSeconds);

    public void LookIntoTelescope(IObject seated)
    {
        if (!iSystem.IsReady || isTelescopeActive || IsZooming || Stage.Frame < quietUntil || !seated.IsCharacter) return;
        iSystem.gameplay.CloseDrawerAndPicker();
        zoom = Run(Zoom(zoomInSound, pans: true, open: true));
    }

    /// <summary>The sky's close button calls it.</summary>
    public void CloseTelescope()
    {
        if (isTelescopeActive && !IsZooming) zoom = Run(Zoom(zoomOutSound, pans: false, open: false));
    }

    public void UpdateTelescopeState(bool open)
    {
        if (open) solarBG.Value?.Open();
        else solarBG.Value?.Close();
    }

    /// <summary>Meanwhile no finger reaches anything. Whatever ends it, the view has its size again.</summary>
    Steps Zoom(string? sound, bool pans, bool open)
    {
        var (system, camera, router) = (iSystem, iSystem.Camera, iSystem.iInputSystem);
        float size = camera.orthographicSize;
        router?.ReleaseAllPointers();
        system.iInputSystem = null;
        try
        {
            system.Audio.PlayOneShot(sound);
            var room = system.scrollingListner;
            float from = room.camPosition.X, to = Math.Clamp(Position.X, room.LeftLimit, room.RightLimit);
            for (float blend = 0; pans && blend < 1 && Math.Abs(room.camPosition.X - to) > NearEnough;)
            {
                blend = Math.Min(1, blend + PansPerSecond * Stage.TickSeconds);
                room.ChangeCameraPosition(new(float.Lerp(from, to, blend), room.camPosition.Y));
                yield return Wait.Frame;
            }
            yield return Wait.For(IObject.Tween(StepOfTheZoom, near => camera.orthographicSize = size * float.Lerp(1, ClosestView, near)));
            UpdateTelescopeState(open);
            yield return Wait.For(IObject.Tween(StepOfTheZoom, far => camera.orthographicSize = size * float.Lerp(ClosestView, 1, far)));
        }
        finally
        {
            (camera.orthographicSize, system.iInputSystem) = (size, router);
        }
    }
}

/// <summary>The sky in the telescope. A finger anywhere on it pulls the stars along, and they glide on.</summary>
public sealed class TelescopeLens : IObject, IStartsAnew
{
    const float WayPerWayOfTheFinger = 2, Fling = 5, SmoothSeconds = 0.5f, FarStars = 0.4f;
    static readonly Vector2 Limit = new(30, 20);

    /// <summary>What there is to find. It moves.</summary>
    [Own] public Node lens = null!;

    /// <summary>The far stars behind it, which move less and begin again after <see cref="tile"/>.</summary>
    [Own] public Node stars = null!;

    /// <summary>The way after which the far stars look the same again.</summary>
    [Span] public Vector2 tile;

    /// <summary>The depth of what there is to find.</summary>
    public float localZ = -0.5f;

    Vector2 lastTouch, currentTouch, lastStep, targetPosition, currentVel;

    public override void Init() => isStatic = true;

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (draggingPointerId != EMPTY) return this;
        draggingPointerId = pointerId;
        (currentTouch, lastTouch, lastStep, targetPosition) = (point, point, default, lens.LocalPosition.AsVector2());
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return this;
        currentTouch = point;
        lastStep = currentTouch - lastTouch;
        targetPosition = Vector2.Clamp(targetPosition + lastStep * WayPerWayOfTheFinger, -Limit, Limit);
        lastTouch = currentTouch;
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return this;
        draggingPointerId = EMPTY;
        targetPosition = Vector2.Clamp(targetPosition + lastStep * Fling, -Limit, Limit);
        return this;
    }

    /// <summary>Whoever is out there answers.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        foreach (var found in lens.Children)
            if (found.Get<SpriteRenderer>()?.Bounds.Contains(point) == true && found.Get<Animator>() is { } animator)
                animator.Restart("anim1");
        return true;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        var at = Approach(lens.LocalPosition.AsVector2());
        lens.LocalPosition = new(at, localZ);
        stars.LocalPosition = new(Wrapped(at.X * FarStars, tile.X), Wrapped(at.Y * FarStars, tile.Y), stars.LocalPosition.Z);
    }

    static float Wrapped(float way, float length) => length <= 0 ? way : float.Ieee754Remainder(way, length);

    /// <summary>A critically damped spring: it starts softly and never swings past its goal.</summary>
    Vector2 Approach(Vector2 from)
    {
        float pull = 2 / SmoothSeconds, step = pull * Stage.TickSeconds, decay = MathF.Exp(-step);
        var gap = from - targetPosition;
        var push = (currentVel + gap * pull) * Stage.TickSeconds;
        currentVel = (currentVel - push * pull) * decay;
        return Vector2.Clamp(targetPosition + (gap + push) * decay, -Limit, Limit);
    }
}

/// <summary>The sky's close button.</summary>
public sealed class TelescopeCloser : IPanelCloser
{
    /// <summary>The telescope; without one the sky just closes.</summary>
    public Link<IOTelescope> telescope;

    protected override void Press()
    {
        if (telescope.Value == null) base.Press();
        else TellOwner();
    }

    protected override void TellOwner() => telescope.Value?.CloseTelescope();
}
