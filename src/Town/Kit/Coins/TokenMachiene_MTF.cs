namespace Wuvi.Kit.Coins;

/// <summary>
/// The mall's machine for coins. A button sets off its <see cref="TokenMachine.InstantiateItem"/>; it gives coins even while its counter
/// shows 0.
/// </summary>
public sealed class TokenMachiene_MTF : TokenMachine
{
    protected override (int, int, float) Measure => (10, 2, 4);
}
