using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Toys;

/// <summary>A barbell. It has its place on the gym's stand.</summary>
public sealed class IOBarbell : IOSimple, INeedsBothHands
{
    public override void Init()
    {
        base.Init();
        id = ID.PIPE;
        onReleaseFilter.AddInteractors(ID.BALL_STAND);
    }
}
