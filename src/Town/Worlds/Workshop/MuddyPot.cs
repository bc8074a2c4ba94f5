using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Workshop;

/// <summary>Shows a tool at work: the mud sinks while the trowel is held over it, and slowly oozes back.</summary>
public sealed class MuddyPot : IOHoverModify
{
    const float DugPerTick = 0.012f, BackPerTick = 0.003f, Flattest = 0.2f;

    /// <summary>What hides the pot.</summary>
    [Own] public Node mud = null!;

    public float MudHeight
    {
        get => mud.Flourish.Stretch.Y;
        private set => mud.Flourish.Stretch = new(1, Math.Clamp(value, Flattest, 1));
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (MudHeight < 1) MudHeight += BackPerTick;
    }

    protected override void InitID() => selfID = ID.POT_MUD;

    protected override Steps Change()
    {
        while (true)
        {
            MudHeight -= DugPerTick;
            yield return Wait.Frame;
        }
    }
}
