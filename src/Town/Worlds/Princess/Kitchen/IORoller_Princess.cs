/*
 * Counts ticks over a dough's edges: entering and staying both go through Roll, where the base
 * class counts and the dough then gets the share done.
 */
namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>The rolling pin.</summary>
public class IORoller_Princess : IOHoverObject_Princess
{
    const int Usual = 7;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.DOUGH);
        // A total set beforehand stays; zero would make Roll divide 0 by 0.
        if (totalCount == 0) totalCount = Usual;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IODough_Princess dough) return base.OnHoverEnter(interactor);
        PlaySound("dough-rolls");
        Roll(dough);
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is IODough_Princess dough) Roll(dough);
        return base.OnHover(interactor);
    }

    public override void OnHoverThisInteractee(IEntity entity) => (entity as IODough_Princess)?.OnRollerHover(this);

    void Roll(IODough_Princess dough)
    {
        OnHoverInteractee(dough, dough.GetInstanceID());
        // Three counted ticks of 7 give 3/7; without the cast, integer division would give 0.
        dough.Flatten((float)count / totalCount);
    }
}
