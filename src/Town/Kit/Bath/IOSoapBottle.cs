namespace Wuvi.Kit.Bath;

/// <summary>Soap that recipes know as soap.</summary>
public sealed class IOSoapBottle : IOSimpleTap
{
    public override void Init()
    {
        base.Init();
        MergeId = MergeID.SOAP;
    }
}
