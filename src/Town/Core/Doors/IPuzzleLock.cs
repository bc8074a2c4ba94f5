namespace Wuvi.Core.Doors;

/// <summary>A door that no tap opens, but a game, a code or a key. Whoever wants to see behind all doors at once solves it.</summary>
public interface IPuzzleLock
{
    /// <summary>Opens it as the child's success does. An open one stays open.</summary>
    void Solve();
}
