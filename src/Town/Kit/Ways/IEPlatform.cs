using Wuvi.Characters;

namespace Wuvi.Kit.Ways;

/// <summary>
/// The stretch of a platform beside one carriage. The floor itself takes who is put there; this knows who stands there, or sits on a bench.
/// </summary>
public sealed class IEPlatform : IEGroundSurface
{
    const float HighestSeat = 1.5f;

    /// <summary>How far beyond its left and its right end people still wait for this carriage.</summary>
    [Span] public float beyondLeft, beyondRight;

    public override bool IsHolder => false;

    /// <summary>All who would go by train, but for those whom a finger holds.</summary>
    public IEnumerable<CharacterBehaviour> Waiting => iSystem.Objects.OfType<CharacterBehaviour>().Where(someone =>
        someone is { IsSelected: false, IsLoose: true, IsMoving: false, Parent: null or IOChair }
        && someone.Position.X > Left - beyondLeft && someone.Position.X < Right + beyondRight
        && someone.FinalFoot < Top + (someone.Parent == null ? Collider.Slack : HighestSeat)
        && someone.Node.GetAbove<Portal>() == null);

    public override bool Accepts(IObject thing) => false;
}
