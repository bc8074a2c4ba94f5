namespace Wuvi.Worlds.StoneAge;

/// <summary>A long thing that leans on a spear shelf.</summary>
public sealed class IOStoneSpear : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.SPEARSHELF);
    }
}
