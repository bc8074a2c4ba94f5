using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Spa.Salon;

/// <summary>A finger nail on the panel. Its picture is white, and takes the colour of the polish.</summary>
public sealed class IONail : IOTapTarget
{
    public Tint Colour
    {
        get => Polish.tint;
        set => Polish.tint = value;
    }

    [field: Own]
    SpriteRenderer Polish => field ??= Get<SpriteRenderer>()!;

    public override void Init()
    {
        base.Init();
        id = ID.NAIL;
    }

    /// <summary>Small hands tap a pot and then a nail: the brush leaves its colour there too.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash();
        if (Node.GetAbove<GamePanel>()?.Content.GetBelow<IOBrush_Nailpaint>() is { IsClean: false } brush) brush.PaintNail(this);
        return true;
    }
}

/// <summary>A choice of pictures for all nails. Only one choice shows at a time; a second tap takes it away.</summary>
public sealed class IOPattern : IOTapTarget
{
    /// <summary>The pictures on the nails.</summary>
    [Own] public List<SpriteRenderer> pattern = [];

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? selectSound;

    bool IsShown => pattern.Exists(picture => picture.Node.Visible);

    public override void Init()
    {
        base.Init();
        Show(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(selectSound);
        Squash();
        bool wanted = !IsShown;
        foreach (var choice in Node.GetAbove<GamePanel>()!.Content.GetAllBelow<IOPattern>()) choice.Show(false);
        Show(wanted);
        return base.OnTap(point, pointerId);
    }

    public void Show(bool isShown)
    {
        foreach (var picture in pattern) picture.Node.Visible = isShown;
    }
}

/// <summary>A pot of nail polish. The brush takes its colour at a touch, and also when the pot is tapped.</summary>
public sealed class IOColorSelctor : IOTapTarget
{
    /// <summary>The panel's brush.</summary>
    [Own] public IOBrush_Nailpaint? brush;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? SelectSound;

    public Tint Colour => Get<SpriteRenderer>()!.tint;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (brush == null) return false;
        iSystem.Audio.PlayOneShot(SelectSound);
        Squash();
        brush.PaintColor(this);
        return true;
    }
}

/// <summary>
/// The polish brush, a <see cref="LoosePart"/>. Its bristles, and not its handle, take up the colour of a pot and leave it on one nail
/// after the other. The mouse, which holds it anywhere, also paints the nail that it is on itself. Put away, it is clean.
/// </summary>
public sealed class IOBrush_Nailpaint : IOSimple
{
    /// <summary>It stays inside this.</summary>
    [Own] public Collider coll = null!;

    /// <summary>The bristles.</summary>
    [Own] public Collider scanCollider = null!;

    /// <summary>The layer that shows which polish is on it.</summary>
    [Own] public SpriteRenderer brushcolor = null!;

    /// <summary>Heard when it changes the colour of a nail, or its own.</summary>
    [SoundKey] public string? paintSound;

    [Own] readonly List<Collider> scannedColliders = [];

    public bool IsClean => brushcolor.tint == Tint.White;

    IONail? NailUnderMouse =>
        IsCarried && draggingPointerId == Pointer.Mouse ? EntitiesAt(HeldAt!.Value).OfType<IONail>().FirstOrDefault() : null;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.NAIL);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!IsSelected) return;
        switch (GetNailOrColor() ?? NailUnderMouse)
        {
            case IONail nail: PaintNail(nail); break;
            case IOColorSelctor pot: PaintColor(pot); break;
        }
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(coll.Bounds.Nearest(position).SetZ(Position.Z));

    public override void OnReleased()
    {
        brushcolor.tint = Tint.White;
        base.OnReleased();
    }

    /// <summary>What the bristles touch.</summary>
    public IObject? GetNailOrColor()
    {
        Stage.Colliders.Touching(scanCollider, scannedColliders);
        IObject? touched = null;
        foreach (var hit in scannedColliders)
            touched ??= iSystem.GetIEntityByInstanceId(hit.InstanceId) is IObject found and (IONail or IOColorSelctor) ? found : null;
        scannedColliders.Clear();
        return touched;
    }

    public void PaintNail(IONail nail)
    {
        if (nail.Colour == brushcolor.tint) return;
        nail.Colour = brushcolor.tint;
        nail.Squash();
        iSystem.Audio.PlayOneShot(paintSound);
    }

    public void PaintColor(IOColorSelctor pot)
    {
        if (brushcolor.tint == pot.Colour) return;
        brushcolor.tint = pot.Colour;
        if (IsSelected) pot.Squash();
        if (IsSelected) iSystem.Audio.PlayOneShot(paintSound);
    }
}
