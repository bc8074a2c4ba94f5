namespace Wuvi.Core.Holders;

/// <summary>Whether a machine is meant, or only what stands beside it.</summary>
static class Aiming
{
    /// <summary>
    /// The finger or the thing's middle is over the machine. A child means that, and not the machine that the thing only touches from the
    /// shelf beside it.
    /// </summary>
    public static bool IsAimedAt(this IObject thing, IEntity machine) =>
        (thing.HeldAt is { } finger && machine.IsOverlapPoint(finger)) || thing.HasMiddleOver(machine);

    public static bool HasMiddleOver(this IObject thing, IEntity machine) =>
        thing.InteracteeCollider.Bounds.Centre.X is var middle && middle > machine.Left && middle < machine.Right;
}
