namespace Wuvi.Worlds.Castle.Yard;

/// <summary>A pan of the castle's balance, which tells that of each weight.</summary>
public sealed class IOWeighingArm : IOBasket
{
    /// <summary>It is the left pan of the balance; else the right.</summary>
    public bool isLeftArm;

    /// <summary>What carries the balance.</summary>
    [Own] public Node parent = null!;

    IEWeighingMachine Balance => parent.Get<IEWeighingMachine>()!;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        Tell(isLeftArm);
    }

    public override void PutBack(IObject thing)
    {
        base.PutBack(thing);
        Count();
        Balance.Settle();
    }

    public override void OnChildRemoved(IEntity child)
    {
        int before = Child.Count;
        base.OnChildRemoved(child);
        if (Child.Count < before) Tell(!isLeftArm);
    }

    /// <param name="leftGainsOn">The left side has become heavier, or the right one lighter.</param>
    void Tell(bool leftGainsOn)
    {
        Count();
        (Balance.leftDown, Balance.rightDown) = (!leftGainsOn, leftGainsOn);
        Balance.CheckWeight();
    }

    void Count()
    {
        if (isLeftArm) Balance.leftWeightCount = Child.Count;
        else Balance.rightWeightCount = Child.Count;
    }
}
