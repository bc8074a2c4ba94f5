namespace Wuvi.Worlds.Garden;

/// <summary>A cupboard without a handle: it opens when the picture is taken from its door, and shuts when that hangs there again.</summary>
public sealed class IOHiddenShelf : IOAnimatedDoor
{
    const float SecondsUntilShut = 1;

    /// <summary>Where the picture hangs; a third number is its depth.</summary>
    [Place] public Vector3 restPoint = new(0, 0, -0.1f);

    Link<IObject> frame;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.HIDDEN_SHELF;
    }

    public override bool Suits(IObject thing) => thing is IOPhotoFrame;

    public override bool Accepts(IObject thing) => frame.Value == null;

    protected override void Receive(IObject thing)
    {
        Hang(thing, atOnce: false);
        LateExec(() =>
        {
            if (frame.Value != null) Show(0);
        }, Wait.Seconds(SecondsUntilShut));
    }

    public override void PutBack(IObject thing)
    {
        Hang(thing, atOnce: true);
        Show(0);
    }

    /// <summary>Shut, it also says no to whatever a child holds against its door.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOPhotoFrame || base.SeemsToTake(thing);

    /// <summary>No tap opens it: something rattles inside, and the picture gives a hint.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(2);
        if (frame.Value is { } picture)
        {
            picture.Squash(-9);
            PlaySound("chest-knock");
        }
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == frame.Value)
        {
            frame = null;
            Show(1);
        }
        base.OnChildRemoved(child);
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    /// <summary>Earlier files have the picture as "child".</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        this.RestoreChildren(node, PutBack);
        this.RestoreChild(node);
    }

    void Hang(IObject picture, bool atOnce)
    {
        picture.SetParent(this);
        frame = picture;
        picture.GlideOnto(restPoint, atOnce);
    }

    void Show(int state)
    {
        if (currentState == state) return;
        currentState = state;
        UpdateState();
    }
}
