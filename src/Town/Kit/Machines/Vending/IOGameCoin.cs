namespace Wuvi.Kit.Machines.Vending;

/// <summary>Pays for one game, one ride or one go at a machine.</summary>
public sealed class IOGameCoin : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.GAMECOIN;
        // A machine that only hands coins out lets them go on to whatever else is there.
        onReleaseFilter.AddInteractors([ID.COINMACHINE, ID.COINSLOT]);
    }
}
