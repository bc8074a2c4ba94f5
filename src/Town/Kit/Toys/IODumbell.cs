/*
 * A simple toy for both hands, sharing the barbell's id, PIPE, but adding no stand to its release
 * filter.
 */
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Toys;

/// <summary>A dumbbell.</summary>
public sealed class IODumbell : IOSimple, INeedsBothHands
{
    public override void Init()
    {
        base.Init();
        id = ID.PIPE;
    }
}
