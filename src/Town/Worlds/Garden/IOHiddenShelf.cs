namespace Wuvi.Worlds.Garden;

/// <summary>A picture that belongs on the door of a <see cref="IOHiddenShelf"/>.</summary>
public sealed class IOPhotoFrame : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.PHOTO_FRAME;
        onReleaseFilter.AddInteractors(ID.HIDDEN_SHELF);
    }
}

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

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not IOPhotoFrame || frame.Value != null) return false;
        interactee.SetParent(this);
        frame = interactee;
        interactee.GlideOnto(restPoint, atOnce: iSystem.IsRestoring);
        if (iSystem.IsRestoring) Show(0);
        else LateExec(() =>
        {
            if (frame.Value != null) Show(0);
        }, Wait.Seconds(SecondsUntilShut));
        return true;
    }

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
        this.RestoreChildren(node, thing => OnHandleInteractee(thing));
        this.RestoreChild(node);
    }

    void Show(int state)
    {
        if (currentState == state) return;
        currentState = state;
        UpdateState();
    }
}
