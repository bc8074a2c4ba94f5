namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>A piece of dough, for the rolling pin and the pasta maker.</summary>
public sealed class IOBakingDough : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.DOUGH;
        onReleaseFilter.AddInteractors(ID.ROLLER, ID.PASTA_MAKER);
    }
}
