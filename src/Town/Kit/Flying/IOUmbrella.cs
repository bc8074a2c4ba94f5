namespace Wuvi.Kit.Flying;

/// <summary>An umbrella. It can be carried only while it is open, and goes into no hand, bin or holder.</summary>
public sealed class IOUmbrella : IOSimpleTap
{
    public override bool IsLoose => true;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(
            ID.CHARACTER_HAND, ID.BASKET, ID.CHAIR, ID.DUSTBIN, ID.CONVEYOR_BELT, ID.GIFTPAPER, ID.DELETE, ID.GAP, ID.TRASH,
            ID.LUGGAGECARRIER, ID.TRAMPOLINE, ID.SWIMMINGPOOL);
    }

    /// <summary>Shut by a second finger, it would never be let go by the first.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => IsSelected || base.OnTap(point, pointerId);

    protected override void ShowState()
    {
        base.ShowState();
        isStatic = currentState == 0;
    }
}
