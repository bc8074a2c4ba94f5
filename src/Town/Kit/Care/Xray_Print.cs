namespace Wuvi.Kit.Care;

/// <summary>A print that shows what is inside somebody or something.</summary>
public sealed class Xray_Print : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.XRAYPRINT;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.XRAYBOARD, ID.DELETE, ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.CHARACTER_HAND, ID.BOUNDARIES,
            ID.DUSTBIN, ID.TRASH, ID.BASKET);
    }
}
