using Wuvi.Services;

namespace Wuvi.Palette;

/// <summary>Things of one sort that a shelf can show.</summary>
[Settings]
public sealed class Object_Category
{
    /// <summary>One template for each thing of the sort.</summary>
    public List<Template> templates = [];
}

/// <summary>
/// A shelf that slides into the view, with things to carry. What is pulled up comes off it, and what is let go on it stays there.
/// It hangs on the camera, wherever a scene places it.
/// </summary>
public sealed class IEPalette : IObject, ILateUpdates
{
    const float DRAG_THRESHOLD = 0.5f, Depth = 10, SlideSpeed = 15, Softness = 0.1f, Fling = 5, ButtonInset = 2.5f;
    const float MostHeight = 5, LeastHeight = 2, Overhang = 2;

    /// <summary>What lies on it in play mode; each comes to the front of the row, so the last one lies first.</summary>
    public List<Template> templates = [];

    /// <summary>What it shows in create mode, one sort at a time; buttons call "PalBtn" with the place in this list.</summary>
    public List<Object_Category> allObj = [];

    /// <summary>It has an endless supply, sort by sort, all of it about equally large, instead of things that it has only once.</summary>
    public bool IsCreateMode;

    /// <summary>Whether it is out at the first visit.</summary>
    public bool isShowing;

    /// <summary>In play mode from one thing's middle to the next, in create mode the gap between two.</summary>
    [Span] public float offsetBetweenObjects = 3;

    /// <summary>The height of what things stand on in play mode.</summary>
    [Place] public float verticalAlignment;

    /// <summary>The way to where it is while it shows, and while it does not.</summary>
    [Span] public Vector2 showPosition, hidePosition = new(0, -10);

    /// <summary>How far the row of things lags behind while it is hidden.</summary>
    [Span] public float contentHideOffset = -7.5f;

    /// <summary>How far the view rises while it shows; below 0, it sinks, and frees the floor.</summary>
    [Span] public float showCameraOffset;

    /// <summary>The row of things, which follows a finger sideways.</summary>
    [Own] public Node contents = null!;

    /// <summary>Stays in the view, and slides the shelf in and out.</summary>
    [Own] public Button toggleButton = null!;

    readonly Links<IObject> list = new();
    TimedTask? paletteSlide, cameraSlide, contentSlide;
    Link<IObject> dragObject;
    Vector2 place, dragStart;
    Vector3 buttonPlace;
    int dragPointerId = EMPTY, category;
    float camOffset, contentShowOffset, dragOffset, lastTouchX, currentTouchX, targetPosition;
    float leftLimit, rightLimit, leftLimitSoft, rightLimitSoft;
    bool isStocked;

    public override Aim Aim => isShowing ? Aim.At : Aim.None;

    /// <summary>At once.</summary>
    static LerpFunction direct => new(Easing.Linear, 1);

    static LerpFunction bounceBack => new(Easing.EaseOutCubic, 0.05f);

    static float ViewWidth => Units.View.X / Units.PerWorldUnit;

    public override void Init()
    {
        (id, isStatic, contentShowOffset, buttonPlace) = (ID.PALETTE, true, contents.LocalPosition.Y, toggleButton.Node.LocalPosition);
        buttonPlace.X = ButtonInset - ViewWidth / 2;
        toggleButton.Clicked += () => TogglePalette(animate: true);
        SwitchISystem(iSystem);
    }

    /// <summary>Goes to the view of that scene, with all that is on it.</summary>
    public void SwitchISystem(InteractiveSystem system)
    {
        Node.SetParent(system.Camera.Node);
        SetISystem(system);
        foreach (var thing in list) thing.SetISystem(system);
        Slide(animate: false);
    }

    public void TogglePalette(bool animate)
    {
        isShowing = !isShowing;
        PlaySound("palette");
        dragPointerId = EMPTY;
        Slide(animate);
        if (isShowing) new AnalyticsManager.Builder("Palette_Open").Send();
    }

    /// <summary>Shows that sort. What the child has put on the shelf, or into something on it, stays.</summary>
    public void PalBtn(int index)
    {
        if (index < 0 || index >= allObj.Count) return;
        foreach (var thing in list.Where(IsFromStock)) Discard(thing);
        category = index;
        Stock(allObj[index].templates);
        targetPosition = 0;
        UpdatePositions(direct);
    }

    /// <summary>An index below 0 is the front of the row.</summary>
    public void AddIObject(IObject thing, int index)
    {
        thing.SetParent(this, contents);
        // It may be of a sort that was chosen only now.
        thing.onReleaseFilter.AddInteractors(ID.PALETTE);
        SetResting(thing, true);
        // A hat may still be turning upright, or growing.
        float height = thing.FinalBox.Size.Y;
        if (IsCreateMode) thing.LocalScale = thing.FinalScale * Math.Clamp(height, LeastHeight, MostHeight) / height;
        list.Insert(Math.Clamp(index, 0, list.Count), thing);
    }

    public void RemoveIObject(IObject thing)
    {
        thing.StopAllCorotineOnObject();
        thing.SetParent(null);
    }

    /// <summary>Whoever takes it has taken it off the row.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        if (child is not IObject thing || !list.Remove(thing)) return;
        SetResting(thing, false);
        if (IsCreateMode) thing.LocalScaleLerped = Vector2.One;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        MakeRoom();
        bool isHeld = dragPointerId != EMPTY;
        if (!isHeld) targetPosition = Math.Clamp(targetPosition, leftLimitSoft, rightLimitSoft);
        float x = float.Lerp(contents.LocalPosition.X, targetPosition, isHeld ? 1 : Softness);
        contents.LocalPosition = contents.LocalPosition.SetX(Math.Clamp(x, leftLimit, rightLimit));
    }

    /// <summary>The scene has placed its camera by now, unless an earthquake does.</summary>
    public void LateUpdate()
    {
        var eye = iSystem.Camera.Node;
        if (camOffset != 0 && eye.LocalPosition.AsVector2() == iSystem.CameraPosition) eye.LocalPosition += Vector3.UnitY * camOffset;
    }

    /// <summary>It keeps every finger that is on it. A tall thing can also be taken by what stands out above the shelf.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        bool isInside = IsOverlapPoint(point);
        if (dragPointerId != EMPTY) return isInside ? this : null;
        var pressed = GetDragObject(point);
        if (!isInside) return IsCreateMode || pressed == null ? null : TakeOff(pressed, point, pointerId);
        (dragPointerId, dragStart, dragObject) = (pointerId, point, pressed);
        lastTouchX = currentTouchX = Node.ToLocal(new(point, 0)).X;
        dragOffset = contents.LocalPosition.X - currentTouchX;
        targetPosition = contents.LocalPosition.X;
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (pointerId != dragPointerId) return this;
        if (dragObject.Value is { } pressed && point.Y - dragStart.Y >= DRAG_THRESHOLD)
        {
            dragPointerId = EMPTY;
            return TakeOff(pressed, point, pointerId);
        }
        (lastTouchX, currentTouchX) = (currentTouchX, Node.ToLocal(new(point, 0)).X);
        targetPosition = currentTouchX + dragOffset;
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != dragPointerId) return this;
        dragPointerId = EMPTY;
        targetPosition += (currentTouchX - lastTouchX) * Fling;
        return this;
    }

    /// <summary>Nothing behind it is meant.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => IsOverlapPoint(point);

    /// <summary>It goes before the first thing to its right. People have a drawer of their own.</summary>
    public override bool Suits(IObject thing) => thing is not (IInhabitant or IOWrapper);

    public override bool Accepts(IObject thing) => isShowing;

    protected override void Receive(IObject interactee)
    {
        int next = list.ToList().FindIndex(thing => thing.Position.X > interactee.Position.X);
        AddIObject(interactee, next < 0 ? list.Count : next);
        UpdatePositions(bounceBack);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        (node["isShowing"], node["category"], node["scrolled"]) = (isShowing, category, targetPosition);
        if (isStocked) node["children"] = list.ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        (isShowing, category) = (node.Flag("isShowing"), Math.Clamp((int)(node.Number("category") ?? 0), 0, Math.Max(0, allObj.Count - 1)));
        isStocked = node.Entry("children") != null;
        foreach (var thing in list) Discard(thing);
        this.RestoreChildren(node, thing => AddIObject(thing, list.Count));
        Slide(animate: false);
        UpdatePositions(direct);
        contents.LocalPosition = contents.LocalPosition.SetX(targetPosition = node.Number("scrolled") ?? 0);
    }

    /// <summary>While it shows, the people's drawer is away, whose handle would hide the end of the row.</summary>
    void MakeRoom()
    {
        if (iSystem.gameplay.palette is { } drawer && isShowing == (drawer.IsShowing != State.NA))
            drawer.TogglePalette(isShowing ? State.NA : State.Hidden);
    }

    /// <summary>The first listed thing that a finger there is on.</summary>
    IObject? GetDragObject(Vector2 point) => list.FirstOrDefault(thing => thing.TouchCollider.Contains(point));

    IObject? TakeOff(IObject thing, Vector2 point, int pointerId)
    {
        new AnalyticsManager.Builder("Palette_Character_Selected").Add("Name", thing.Name).Send();
        RemoveIObject(thing);
        UpdatePositions(bounceBack);
        return thing.OnPointerDown(point, pointerId);
    }

    /// <summary>Lays the things out in their order.</summary>
    void UpdatePositions(LerpFunction curve)
    {
        float view = ViewWidth, length = list.Count * offsetBetweenObjects;
        float x = (offsetBetweenObjects - (IsCreateMode ? view : length)) / 2;
        foreach (var thing in list)
        {
            // Around its pivot, which is what moves.
            var box = thing.FinalBox;
            var target = IsCreateMode
                ? new Vector2(x - box.Left, -box.Centre.Y)
                : new Vector2(x, verticalAlignment - contentShowOffset - box.Bottom);
            thing.MoveTo(new(target, 0), curve, isLocal: true);
            x += IsCreateMode ? box.Size.X + offsetBetweenObjects : offsetBetweenObjects;
        }
        if (IsCreateMode)
        {
            (leftLimitSoft, rightLimitSoft) = (Math.Min(0, view / 2 - x), 0);
            (leftLimit, rightLimit) = (leftLimitSoft - Overhang, rightLimitSoft + Overhang);
        }
        else
        {
            (leftLimitSoft, rightLimitSoft) = (Math.Min((view - length) / 2, 0), Math.Max((length - view) / 2, 0));
            (leftLimit, rightLimit) = (-length / 2, length / 2);
        }
    }

    /// <summary>At the first opening; until then it costs nothing.</summary>
    void Stock(List<Template> things)
    {
        isStocked = true;
        foreach (var template in things)
            AddIObject(iSystem.Make(template.Get<IObject>()!, contents.Position), IsCreateMode ? list.Count : -1);
    }

    /// <summary>It can be had again from its category, and nothing has been put into it.</summary>
    bool IsFromStock(IObject thing) => allObj[category].templates.Exists(template => template.Guid == thing.PrefabGuid)
        && !thing.Node.GetAllBelow<IObject>(includeInactive: true).Exists(held => held != thing && held.PrefabGuid != "");

    void Discard(IObject thing)
    {
        list.Remove(thing);
        thing.DestroySceneObject();
    }

    void Slide(bool animate)
    {
        if (isShowing)
        {
            if (!isStocked)
            {
                Stock(IsCreateMode ? allObj[category].templates : templates);
                UpdatePositions(direct);
            }
            foreach (var thing in iSystem.Things) thing.onReleaseFilter.AddInteractors(ID.PALETTE);
        }
        ToggleAllColliders(isShowing);
        SlidePalette(isShowing ? showPosition : hidePosition, animate);
        SlideContent(contentShowOffset + (isShowing ? 0 : contentHideOffset), animate);
        SlideCamera(isShowing ? showCameraOffset : 0, animate);
    }

    void SlidePalette(Vector2 target, bool animate) => Start(ref paletteSlide, animate, place, target, now =>
    {
        place = now;
        Node.LocalPosition = new(now, Depth);
        toggleButton.Node.LocalPosition = buttonPlace - new Vector3(now, 0);
    });

    void SlideContent(float target, bool animate) => Start(ref contentSlide, animate, new(0, contents.LocalPosition.Y), new(0, target),
        now => contents.LocalPosition = contents.LocalPosition.SetY(now.Y));

    void SlideCamera(float target, bool animate) =>
        Start(ref cameraSlide, animate, new(0, camOffset), new(0, target), now => camOffset = now.Y);

    /// <summary>One slide of a kind at a time, always equally fast.</summary>
    void Start(ref TimedTask? slide, bool animate, Vector2 from, Vector2 to, Action<Vector2> apply)
    {
        slide?.Stop();
        float way = Vector2.Distance(from, to);
        if (animate && way > 0)
            slide = Run(Tween(SlideSpeed * Stage.TickSeconds / way, progress => apply(Vector2.Lerp(from, to, progress))));
        else apply(to);
    }

    static void SetResting(IObject thing, bool resting)
    {
        foreach (var part in thing.Node.GetAllBelow<IEntity>(includeInactive: true)) part.IsResting = resting;
    }
}
