namespace Wuvi.Tests.Play.Core;

/// <summary>An everyday thing of whatever kind its template names.</summary>
public sealed class Namesake : IOSimple
{
    [ConstantOf(typeof(ID))] public string kind = "";

    public override void Init()
    {
        base.Init();
        id = ID.Named(kind)!.Value;
    }
}
