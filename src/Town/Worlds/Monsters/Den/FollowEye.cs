namespace Wuvi.Worlds.Monsters.Den;

/// <summary>
/// An eye in a wall or under the bed. Its pupil follows the finger, or the mouse, and it blinks now and then. It takes no notice of people
/// who are carried about, for they live here.
/// </summary>
public sealed class FollowEye : IOTapTarget, IStartsAnew
{
    const int FramesBetweenBlinks = 200;
    const float FarSideways = 8;

    /// <summary>How far the pupil may go from the middle.</summary>
    [Span] public float radius = 1;

    /// <summary>How far it goes in a tick at most.</summary>
    [Span] public float eyeSpeed = 0.1f;

    /// <summary>The pupil, which follows the finger.</summary>
    [Own] public Node eye = null!;

    /// <summary>The shut lid, which plays its clip "blink".</summary>
    [Own] public Animator? blink;

    /// <summary>The left one of a pair, as the child sees it.</summary>
    public bool leftEye;

    float eyePosX;
    int counter;
    Vector2 home, mouse;
    bool followsMouse, hasSeenMouse;
    int untilOpen;

    public override void Init()
    {
        isStatic = true;
        (eyePosX, home) = (LocalPosition.X, eye.LocalPosition.AsVector2());
        blink?.Node.Show(false);
    }

    /// <summary>Poked, it shuts.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlaySound("eye-poked");
        TryPlayAnimation();
        return true;
    }

    public override void IUpdate()
    {
        if (++counter > FramesBetweenBlinks) TryPlayAnimation();
        if (untilOpen > 0 && --untilOpen == 0) blink!.Node.Show(false);
        NoteMouse();
        if (Watched() is { } place) Look(place);
    }

    /// <summary>Shuts the lid for as long as its clip takes. A task for each blink would make garbage while the room is at rest.</summary>
    public void TryPlayAnimation()
    {
        counter = 0;
        if (blink == null) return;
        blink.Node.Show(true);
        blink.Restart("blink");
        untilOpen = Stage.TicksIn(blink.Length);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(blink), blink, "blink");
    }

    /// <summary>A mouse moves without being pressed, too.</summary>
    void NoteMouse()
    {
        var (pointers, before) = (Stage.Pointers, mouse);
        mouse = pointers.LastPlace;
        if (pointers.Down.Count > 0 || iSystem.iInputSystem?.LastPointerEvent is { eventData.Id: not Pointer.Mouse }) followsMouse = false;
        else if (mouse != before && hasSeenMouse) followsMouse = true;
        hasSeenMouse = true;
    }

    /// <summary>Where the pupil is to go, from the middle; none leaves it as it is.</summary>
    Vector2? Watched()
    {
        if (followsMouse) return Towards(iSystem.Camera.ViewToWorld(mouse));
        if (iSystem.iInputSystem?.LastPointerEvent is not { status: not TouchStatus.Up } last) return Vector2.Zero;
        var carried = last.iObject.Value;
        if (carried == null || carried == iSystem.scrollingListner) return Towards(iSystem.Camera.ViewToWorld(last.eventData.Position));
        if (carried.IsCharacter || carried.IsStatic) return null;
        float side = leftEye ? Math.Abs(eyePosX) : -Math.Abs(eyePosX);
        return Math.Abs(Position.X - carried.Position.X - side) > FarSideways
            ? Vector2.Zero : Towards(iSystem.Camera.ViewToWorld(last.eventData.Position));
    }

    Vector2 Towards(Vector2 point) => Vector2.Zero.Towards(point - Position.AsVector2(), radius);

    void Look(Vector2 place)
    {
        var (now, goal) = (eye.LocalPosition, home + place);
        if (now.AsVector2() == goal) return;
        // Let go of, it looks ahead at once.
        eye.LocalPosition = new(place == Vector2.Zero ? goal : now.AsVector2().Towards(goal, eyeSpeed), now.Z);
    }
}
