using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Supermarket;

/// <summary>The machine in the shop that brings its catching game into the view, and sends it away again.</summary>
public sealed class Panel_Lerp : IOTapTarget
{
    const float SecondsToLookRound = 1, SecondsToSeeTheEnd = 1.5f;

    /// <summary>The game on its panel.</summary>
    public Link<Shopping_Minigame> game_panel;

    TimedTask? down, up;

    GamePanel? Panel => game_panel.Value?.Panel;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Panel is { IsOpen: false, IsMoving: false } && down is not { IsRunning: true }) down = Run(MoveTo());
        return true;
    }

    /// <summary>The goods begin to fall a moment after the panel has come.</summary>
    public Steps MoveTo()
    {
        Panel!.Open();
        do yield return Wait.Frame;
        while (Panel is { IsOpen: true, IsMoving: true });
        yield return Wait.Seconds(SecondsToLookRound);
        // Whoever has tapped the till by then does not want to play.
        if (Panel is { IsOpen: true } && up is not { IsRunning: true }) game_panel.Value!.StartGame();
    }

    /// <summary>The game is over: the panel leaves, after a moment to see why. What was caught then comes into the shop.</summary>
    public void Leave()
    {
        if (up is not { IsRunning: true }) up = Run(BackTo());
    }

    public Steps BackTo()
    {
        yield return Wait.Seconds(SecondsToSeeTheEnd);
        Panel?.Close();
    }
}
