namespace Wuvi.Kit.Stacks;

/// <summary>A book that opens at a tap. Shut it carries other books, and while it does it stays shut.</summary>
public class IOBookStack : IOStack
{
    /// <summary>The book's looks when it is open and when it is shut.</summary>
    [Own] public Node openstate = null!, closedstate = null!;

    /// <summary>Its box while it is open; shut it has the ordinary one.</summary>
    public Shape openArea = null!;

    /// <summary>Heard when it opens and when it shuts.</summary>
    [SoundKey] public string? openSound, closeSound;

    [Own] Shape closedArea = null!;

    public IOStack? stackedBook => childObj;

    /// <summary>Open it stays where it was among them, or a tap that is to shut it would be for whatever had come before it.</summary>
    internal override Vector2 SizeAmongOthers => closedArea.Size;

    bool IsOpen => openstate.Visible;

    public override void Init()
    {
        base.Init();
        closedArea = MainCollider.shape;
        Show(open: false);
    }

    public override bool Accepts(IObject thing) => !IsOpen && base.Accepts(thing);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Changestate();
        return stackedBook == null;
    }

    public void Changestate()
    {
        if (stackedBook != null) return;
        Show(!IsOpen);
        iSystem.Audio.PlayOneShot(IsOpen ? openSound : closeSound);
        // Shut it may have lain at the very edge of the picture.
        if (Parent == null && !IsSelected && OwnFloor.IsBesideScene(this)) OwnFloor.OnHandleInteractee(this);
    }

    public void ChangeColliderSize(Shape area) => MainCollider.shape = TouchCollider.shape = InteracteeCollider.shape = area;

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (IsOpen) node["open"] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (stackedBook == null) Show(node.Entry("open") != null);
    }

    void Show(bool open)
    {
        openstate.Show(open);
        closedstate.Show(!open);
        ChangeColliderSize(open ? openArea : closedArea);
        (Parent as IOContainer)?.HandleScaling(this);
    }
}
