using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hotel.AtticRoom;

/// <summary>The close button of the game of pipes, which shuts the laptop as well.</summary>
public sealed class ClozePipeMiniGame : IPanelCloser
{
    /// <summary>The laptop that is shut with the game.</summary>
    public Link<IOLaptopTap> laptop;

    public override void Init()
    {
        base.Init();
        id = ID.PANEL_BUTTON;
    }

    protected override void TellOwner()
    {
        if (laptop.Value is { currentState: 1 } owner && Node.GetAbove<GamePanel>() is { } panel)
            owner.Run(owner.TransitionIn(panel, win: false));
    }
}
