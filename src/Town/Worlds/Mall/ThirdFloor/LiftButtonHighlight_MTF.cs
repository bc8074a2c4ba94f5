namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>Lights the button of the floor that the lift is on: the first node under each button is its light.</summary>
public sealed class LiftButtonHighlight_MTF : IOTapTarget
{
    /// <summary>The lift's buttons.</summary>
    public Links<Kit.Ways.IOLiftButton> liftButtons = new();

    public override void Init()
    {
        base.Init();
        foreach (var button in liftButtons)
        {
            // Only then it knows its floor.
            button.SetISystem(iSystem);
            button.Node.Children.Select(node => node.Get<SpriteRenderer>()).FirstOrDefault()?.Enabled = button.isSameFloor;
        }
    }
}
