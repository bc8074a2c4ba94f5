using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Spa.Salon;

/// <summary>
/// The polish brush, a <see cref="LoosePart"/>. Its bristles, and not its handle, take up the colour of a pot and leave it on one nail
/// after the other. Put away, it is clean.
/// </summary>
public sealed class IOBrush_Nailpaint : IOSimple
{
    /// <summary>On its way to the nails a brush with paint on it passes over other pots.</summary>
    const float SecondsOfPassing = 0.25f;

    /// <summary>The box that the brush never leaves.</summary>
    [Own] public Collider coll = null!;

    /// <summary>The brush's bristles, which take up colour.</summary>
    [Own] public Collider scanCollider = null!;

    /// <summary>The layer that shows which polish is on it.</summary>
    [Own] public SpriteRenderer brushcolor = null!;

    /// <summary>Heard when it changes the colour of a nail, or its own.</summary>
    [SoundKey] public string? paintSound;

    [Own] readonly List<Collider> scannedColliders = [];
    Link<IObject> touched;
    double touchedSince;

    public bool IsClean => brushcolor.tint == Tint.White;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.NAIL);
    }

    /// <summary>The mouse hides nothing, so the bristles are where it points, wherever it has taken hold of the brush.</summary>
    public override void IUpdate()
    {
        if (IsCarried && draggingPointerId == Pointer.Mouse) offset = Position.AsVector2() - scanCollider.Bounds.Centre;
        base.IUpdate();
        if (!IsSelected) return;
        var met = GetNailOrColor();
        if (met != touched.Value) (touched, touchedSince) = (met, Stage.Time);
        switch (met)
        {
            case IONail nail: PaintNail(nail); break;
            case IOColorSelctor pot when IsClean || Stage.Time > touchedSince + SecondsOfPassing: PaintColor(pot); break;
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
