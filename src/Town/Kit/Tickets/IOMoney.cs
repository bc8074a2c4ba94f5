namespace Wuvi.Kit.Tickets;

/// <summary>A note, which a slot for notes takes. Cash machines print it as others print tickets.</summary>
public sealed class IOMoney : IOFoodTicket
{
    /// <summary>It is in a slot.</summary>
    public bool isHovering { get; private set; }

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.INSERT_MONEY);
    }

    public override bool ActsOn(IEntity target) => target is InsertMoney { WantsMoney: true } && !isHovering;

    protected override void ActOn(IEntity target)
    {
        var slot = (InsertMoney)target;
        isHovering = true;
        SetParent(slot, slot.parentobject);
        (LocalPosition, LocalRotation) = (Vector3.Zero, 0);
        ToggleAllColliders(false);
        slot.ProcessMoney(this);
    }
}
