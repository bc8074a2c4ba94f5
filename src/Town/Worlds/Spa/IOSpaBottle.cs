namespace Wuvi.Worlds.Spa;

/// <summary>A bottle that leans and drips for as long as it is held.</summary>
public sealed class IOSpaBottle : DrippingBottle
{
    /// <summary>How far it leans, in degrees against the clock.</summary>
    public float targetRotation;

    /// <summary>The drops, which may have the clips in place of the bottle.</summary>
    [Own] public Node? drop;

    public override void Init()
    {
        animator ??= drop?.Get<Animator>();
        base.Init();
        id = ID.SPA_BOTTLE;
        onReleaseFilter.AddInteractors(ID.SPATUB);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) is not { } taken) return null;
        LocalRotationLerped = targetRotation;
        animator?.Play("anim1");
        Drip();
        return taken;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId)
        {
            LocalRotationLerped = 0;
            StopDripping();
        }
        return base.OnPointerUp(point, pointerId);
    }
}
