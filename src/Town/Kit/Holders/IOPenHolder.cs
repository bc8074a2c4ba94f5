namespace Wuvi.Kit.Holders;

/// <summary>A basket that only pens go into, and that can itself go into a basket.</summary>
public class IOPenHolder : IOBasket
{
    public override void Init()
    {
        base.Init();
        id = ID.PEN_HOLDER;
    }
}
