namespace Wuvi.Engine.Input;

/// <summary>
/// Collects what mouse and fingers do and hands it out at the start of the next tick:
/// to the interface first, then to the scene. Places are in the view's units.
/// </summary>
public sealed class Pointers
{
    /// <summary>How far a pointer may wander before it drags.</summary>
    public const float DragThreshold = 10;

    /// <summary>How far beyond the view a pointer is followed.</summary>
    static readonly Vector2 Margin = new(160, 320);

    readonly List<Happening> happenings = [];
    readonly List<Pointer> down = [];

    enum Kind { Press, Move, Release }

    readonly record struct Happening(Kind Kind, int Id, Vector2 At, float Pressure = 1);

    /// <summary>The <see cref="IPointerHandler"/> that gets the pointers no widget takes.</summary>
    public Link<Component> Scene { get; set; }

    /// <summary>While true, new presses go nowhere.</summary>
    public bool IsBlocked { get; set; }

    /// <summary>While it is set, the only widgets of the scenes that take presses are those below it. The overlay's always do.</summary>
    public Link<Node> Focus { get; set; }

    /// <summary>While it is set, presses reach only the widgets below it, and nothing keeps them from there.</summary>
    public Link<Node> Foremost { get; set; }

    public IReadOnlyList<Pointer> Down => down;

    /// <summary>Where a finger or the mouse was last, pressed or not.</summary>
    public Vector2 LastPlace { get; private set; } = Units.View / 2;

    internal Roster<Widget> Widgets { get; } = new();

    public void Press(int id, Vector2 at, float pressure = 1) => happenings.Add(new(Kind.Press, id, at, pressure));

    public void Move(int id, Vector2 to) => happenings.Add(new(Kind.Move, id, to));

    public void Release(int id, Vector2 at) => happenings.Add(new(Kind.Release, id, at));

    public Widget? WidgetAt(Vector2 point)
    {
        Widget? nearest = null;
        foreach (var widget in Widgets)
            if (widget.IsAt(point) && (nearest == null || widget.IsInFrontOf(nearest))) nearest = widget;
        return nearest != null && Scene.Value is IPointerHandler scene && scene.Hides(nearest, point) ? null : nearest;
    }

    /// <summary>Gives the rest of a held pointer's events to another handler, which is told of it as of a press.</summary>
    public static void HandOver<T>(Pointer pointer, T handler) where T : Component, IPointerHandler
    {
        pointer.Handler = handler;
        handler.OnPointerDown(pointer);
    }

    /// <summary>Lets go of every pointer now; what they do until their next press is ignored.</summary>
    public void CancelAll()
    {
        while (down is [.., var pointer]) End(pointer, isCancelled: true);
    }

    internal void Dispatch()
    {
        foreach (var happening in happenings) Apply(happening);
        happenings.Clear();
        for (int i = 0; i < down.Count; i++) ReportDrag(down[i]);
    }

    void Apply(in Happening happening)
    {
        var at = Vector2.Clamp(happening.At, -Margin, Units.View + Margin);
        var pointer = Find(happening.Id);
        LastPlace = at;
        if (happening.Kind == Kind.Press)
        {
            if (pointer != null) End(pointer, isCancelled: true);
            if (!IsBlocked || Foremost.Value != null) Begin(new Pointer(happening.Id, at, happening.Pressure));
        }
        else if (pointer != null)
        {
            pointer.Position = at;
            if (happening.Kind != Kind.Release) return;
            ReportDrag(pointer);
            End(pointer, isCancelled: false);
        }
    }

    Pointer? Find(int id)
    {
        foreach (var pointer in down)
            if (pointer.Id == id) return pointer;
        return null;
    }

    void Begin(Pointer pointer)
    {
        pointer.Handler = WidgetAt(pointer.Position) ?? (Foremost.Value == null ? Scene.Value : null);
        down.Add(pointer);
        Log.Guard(pointer, static pointer => HandlerOf(pointer)?.OnPointerDown(pointer));
    }

    static void ReportDrag(Pointer pointer)
    {
        var way = pointer.Position - pointer.Reported;
        pointer.IsDragging |= way.Length() >= DragThreshold;
        if (!pointer.IsDragging || way == default) return;
        (pointer.Delta, pointer.Reported) = (way, pointer.Position);
        Log.Guard(pointer, static pointer => HandlerOf(pointer)?.OnDrag(pointer));
    }

    void End(Pointer pointer, bool isCancelled)
    {
        if (!down.Remove(pointer)) return;
        (pointer.Delta, pointer.IsCancelled) = (default, isCancelled);
        Log.Guard(pointer, static pointer => HandlerOf(pointer)?.OnPointerUp(pointer));
    }

    static IPointerHandler? HandlerOf(Pointer pointer) => pointer.Handler.Value as IPointerHandler;
}
