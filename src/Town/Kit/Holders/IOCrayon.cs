namespace Wuvi.Kit.Holders;

/// <summary>A pen or crayon: an everyday thing that also goes into a pen holder.</summary>
public class IOCrayon : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.PEN_HOLDER);
    }
}
