namespace Wuvi.Worlds.Daycare;

/// <summary>A crayon, which knows its one picture. It lies on its side anywhere but in a hand or a pen holder.</summary>
public sealed class IEDrawingCrayon : DrawingTool
{
    /// <summary>Its degrees against the clock: upright, and lying.</summary>
    public float defaultRot, rorateTo = 90;

    Link<IEntity> takenOutOf, penHolder;

    protected override Vector2 Tip => Vector2.Transform(new(0, MainCollider.shape.Bounds.Top), Node.World);

    protected internal override IEnumerable<IEntity> MeantFor => HeldAt != null && penHolder.Value is { } holder ? [holder] : [];

    public override void Init()
    {
        base.Init();
        id = ID.DRAWING_CRAYON;
        onReleaseFilter.AddInteractors(ID.DRAWING_CANVAS, ID.PEN_HOLDER);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (!IsSelected) takenOutOf = Parent;
        LocalRotation = defaultRot;
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>It turns first, for what lies is not as high as what stands, and only what stands fits into a pen holder.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        penHolder = IsOnlyTouched ? takenOutOf : HolderThere();
        if (penHolder.Value is not { id: ID.PEN_HOLDER }) (penHolder, LocalRotation) = (null, rorateTo);
        return base.OnPointerUp(point, pointerId);
    }

    public override void OnReleased()
    {
        if (Parent == null && HeldAt == null) LocalRotation = rorateTo;
        base.OnReleased();
    }

    /// <summary>The pen holder that would have it, if it is let go in that or a little above.</summary>
    IEntity? HolderThere() => GetCastedInteractors().Concat(UnderFinger()).Concat(EntitiesBelow(InteracteeCollider.Bounds.Centre.X))
        .FirstOrDefault(entity => entity.id == ID.PEN_HOLDER && Bottom < entity.Top + entity.CatchHeight && entity.Accepts(this));
}
