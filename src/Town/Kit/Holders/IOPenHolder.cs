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

/// <summary>A pen or crayon: an everyday thing that also goes into a pen holder.</summary>
public class IOCrayon : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.PEN_HOLDER);
    }
}
