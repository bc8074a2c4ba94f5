namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>
/// A pot of paint. A tap fills the spray can from it, a second one empties that. Who pulls at it has the full can in the hand.
/// </summary>
public sealed class IOColor : IOTapTarget
{
    const float LeastPull = 0.3f;

    /// <summary>What is in it.</summary>
    public Tint colour = Tint.White;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    /// <summary>The can that it fills.</summary>
    [SetByScene] public Link<IOColorSpray> iOColorSpray;

    /// <summary>Shown on the pot whose colour is in the can.</summary>
    [Own] public Node clrSprite = null!;

    /// <summary>A new room begins with its colour in the can.</summary>
    public bool isFirst;

    Vector2 pressedAt;
    bool fillsCan;

    /// <summary>1 while it is the chosen pot, else 0.</summary>
    public int states { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.COLOR;
        Choose(0);
        fillsCan = isFirst;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!fillsCan || iSystem.IsRestoring) return;
        fillsCan = false;
        iOColorSpray.Value?.ColorChangeTo(colour, this);
        Choose(1);
    }

    /// <summary>A finger that pulls at it must not slide the room.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        pressedAt = point;
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (Vector2.Distance(point, pressedAt) < LeastPull || iOColorSpray.Value is not { IsSelected: false } can) return this;
        if (states == 0) OnTap(point, pointerId);
        can.Node.Position += new Vector3(point - can.MainCollider.Bounds.Centre, 0);
        return can.OnPointerDown(point, pointerId);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId) => this;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (iOColorSpray.Value is not { } can) return false;
        iSystem.Audio.PlayOneShot(tapSound);
        Squash();
        if (states == 1) can.RemoveColor();
        else can.ColorChangeTo(colour, this);
        Choose(1 - states);
        return true;
    }

    /// <summary>Another pot has been chosen.</summary>
    public void StateChange() => Choose(0);

    [Saved("state", AsText = true)]
    int SavedState
    {
        get => states;
        set
        {
            fillsCan = false;
            Choose(value == 1 ? 1 : 0);
        }
    }

    void Choose(int state)
    {
        states = state;
        clrSprite.Show(state == 1);
    }
}
