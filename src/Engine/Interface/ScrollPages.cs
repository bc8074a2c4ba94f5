namespace Wuvi.Engine.Interface;

/// <summary>Pages side by side, each as wide as the collider, that follow a finger and come to rest on a whole page.</summary>
public sealed class ScrollPages : Widget, IUpdates
{
    const float Softness = 0.2f, FlickPerTick = 0.08f;

    /// <summary>The node that carries all pages and is moved.</summary>
    [Own] public Node? content;

    /// <summary>How many pages there are.</summary>
    public int pageCount = 1;

    Pointer? finger;
    float home, scrolled, grip, speed;

    public int Page
    {
        get;
        set => field = Math.Clamp(value, 0, pageCount - 1);
    }

    float Width => Get<Collider>()!.shape.Size.X;

    public override void OnPointerDown(Pointer pointer)
    {
        if (finger != null) return;
        finger = pointer;
        grip = scrolled + LocalX(pointer);
    }

    public override void OnPointerUp(Pointer pointer)
    {
        if (finger != pointer) return;
        finger = null;
        float place = scrolled / Width;
        Page = (int)(speed > FlickPerTick ? MathF.Ceiling(place) : speed < -FlickPerTick ? MathF.Floor(place) : MathF.Round(place));
    }

    public void Update()
    {
        float before = scrolled;
        scrolled = finger == null
            ? float.Lerp(scrolled, Page * Width, Softness)
            : Math.Clamp(grip - LocalX(finger), 0, (pageCount - 1) * Width);
        speed = float.Lerp(speed, scrolled - before, 0.5f);
        content?.LocalPosition = content.LocalPosition with { X = home - scrolled };
    }

    protected override void Awake() => home = content?.LocalPosition.X ?? 0;

    protected override void OnDisable() => finger = null;

    float LocalX(Pointer pointer) => Node.ToLocal(new(ToOwnWorld(pointer.Position), 0)).X;
}
