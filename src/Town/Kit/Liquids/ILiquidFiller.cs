namespace Wuvi.Kit.Liquids;

/// <summary>Whatever pours: a tap, a jar, a bottle.</summary>
public interface ILiquidFiller
{
    IEntity GetEntity();

    /// <summary>The colour that it pours at this moment. It may change while something is filled.</summary>
    Tint GetLiquidColor();
}
