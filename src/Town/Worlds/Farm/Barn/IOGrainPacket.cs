/*
 * Held over an IOFoodBowl, the packet adds up hover time and calls IncreaseGrains whenever that
 * passes half a second.
 */
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>A packet of grain for the bowl.</summary>
public sealed class IOGrainPacket : IOSimple
{
    const float SecondsAHandful = 0.5f;

    /// <summary>
    /// Not reset on leaving the bowl: 0.3 seconds now and just over 0.2 later make one handful.
    /// </summary>
    float hoverTime;
    OncePerTick ticks;

    public override void Init()
    {
        base.Init();
        id = ID.SEEDPACKET;
        onReleaseFilter.AddInteractors(ID.FOOD_BOWL);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOFoodBowl) return base.OnHoverEnter(interactor);
        Get<ToolAtWork>()?.Start();
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IOFoodBowl bowl) return base.OnHover(interactor);
        // A second call within one tick adds no time.
        if (ticks.IsNew(Stage)) hoverTime += Stage.TickSeconds;
        if (hoverTime <= SecondsAHandful) return true;
        hoverTime = 0;
        bowl.IncreaseGrains();
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor is IOFoodBowl)
        {
            Get<ToolAtWork>()?.Stop();
            LocalRotationLerped = 0;
        }
        // Runs for the bowl too, unlike in the other two hover methods.
        base.OnHoverExit(interactor);
    }
}
