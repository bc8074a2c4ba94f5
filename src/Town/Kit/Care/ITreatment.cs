namespace Wuvi.Kit.Care;

/// <summary>A game on a panel that mends something. Left unfinished, it is still to be done.</summary>
public interface ITreatment
{
    bool IsDone { get; }
}
