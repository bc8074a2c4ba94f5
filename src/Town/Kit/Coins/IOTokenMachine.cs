namespace Wuvi.Kit.Coins;

/// <summary>The arcade's machine for coins, which wants a <see cref="IOCoinCard"/>.</summary>
public sealed class IOTokenMachine : TokenMachine
{
    protected override (int, int, float) Measure => (9, 3, 1);
}
