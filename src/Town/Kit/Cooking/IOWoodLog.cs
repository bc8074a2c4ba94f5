/*
 * Marks the log as wood and lets it be released on three kinds of fire.
 */
namespace Wuvi.Kit.Cooking;

/// <summary>A log for a fire.</summary>
public sealed class IOWoodLog : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.WOOD;
        onReleaseFilter.AddInteractors(ID.BRICK_OVEN, ID.BONFIRE, ID.FIRE_PLACE);
    }
}
