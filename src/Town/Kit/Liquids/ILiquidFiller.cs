namespace Wuvi.Kit.Liquids;

/// <summary>
/// Whatever pours: a tap, a jar, a bottle. A glass or cup (<see cref="IOGlass"/>) stands in the <see cref="IEMugHolder"/> of a machine such
/// as <see cref="IEJuicer"/> or <see cref="IOBigJar"/>, which fills it. No machine fills a tumbler or a drinking bottle
/// (<see cref="IOFiller"/>) or a vessel of a laboratory (<see cref="IOLiquidFiller"/>): others that are held over these fill them.
/// </summary>
public interface ILiquidFiller
{
    IEntity GetEntity();

    /// <summary>The colour that it pours at this moment. It may change while something is filled.</summary>
    Tint GetLiquidColor();
}
