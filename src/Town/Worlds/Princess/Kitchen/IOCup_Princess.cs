namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A cup, which hangs on its stand by the handle.</summary>
public class IOCup_Princess : CastleVessel
{
    public override void Init()
    {
        base.Init();
        id = ID.CUP;
    }
}
