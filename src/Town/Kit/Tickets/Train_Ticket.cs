using Wuvi.Kit.Codes;

namespace Wuvi.Kit.Tickets;

/// <summary>
/// A ticket that opens a gate: it is held to the gate's scanner for a second, and used up. To have touched the scanner is enough, while a
/// <see cref="Card"/> must stay there until it is read.
/// </summary>
public sealed class Train_Ticket : IOFoodTicket
{
    const float SecondsToRead = 1, SecondsToVanish = 0.5f;

    Link<CardScanner> cardObj;
    TimedTask? scan;

    /// <summary>It has been moved onto a scanner.</summary>
    public bool isHovering { get; private set; }

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CARDSCANEER);
    }

    public override void IUpdate()
    {
        if (IsSelected) this.RunWhile(isHovering, ref scan, ticket => ticket.Scan());
        base.IUpdate();
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        isHovering = false;
        return base.OnPointerUp(point, pointerId);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        isHovering = interactor is CardScanner;
        if (interactor is not CardScanner scanner) return base.OnHoverEnter(interactor);
        cardObj = scanner;
        return true;
    }

    public override bool OnHover(IEntity interactor) => (isHovering = interactor is CardScanner) || base.OnHover(interactor);

    Steps Scan()
    {
        yield return Wait.Seconds(SecondsToRead);
        cardObj.Value?.StateChanged(1);
        // Also when it has been taken away from there by then.
        LateExec(DestroySceneObject, Wait.Seconds(SecondsToVanish));
    }
}
