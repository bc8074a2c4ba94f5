using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Arcade;

/// <summary>At a tap it makes a skateboard of the chosen design, once the one before has been taken.</summary>
public sealed class Customizing_Skateboard : IOTapTarget
{
    /// <summary>Its clip "anim1" shows it at work; left out, its own.</summary>
    [Own] public Animator? anim;

    /// <summary>The part with which the design is chosen.</summary>
    [Own] public IOFront frontbutton = null!;

    /// <summary>The boards, one for each design.</summary>
    public List<Template> skateboard = [];

    /// <summary>Where a board lies until it is taken.</summary>
    [Own] public OutputSlot slot = null!;

    public override void Init()
    {
        base.Init();
        anim ??= Get<Animator>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Log.Info("Board stand tapped");
        anim?.Restart("anim1");
        if (!slot.IsFree)
        {
            ShowRefusal();
            return true;
        }
        Log.Info("Board made");
        slot.Give(skateboard[frontbutton.i]);
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject board) this.HopOutIfOnlyTapped(board);
    }

    protected override void Check(SettingsCheck check)
    {
        if (skateboard.Count != frontbutton.designs.Count)
            check.Mistake(nameof(skateboard), $"there are {frontbutton.designs.Count} designs, so name as many boards");
    }
}
