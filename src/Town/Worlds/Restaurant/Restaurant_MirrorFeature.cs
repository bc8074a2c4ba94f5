using Wuvi.Kit.Codes;
using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Restaurant;

/// <summary>A mirror with a compartment behind it. It always asks for the room's secret code, whether or not that has been found yet.</summary>
public sealed class Restaurant_MirrorFeature : BankVault_Minigame
{
    /// <summary>From the middle of the view to the picture with the code, when that is seen beside the keyboard.</summary>
    const float Nearest = 5.5f, Best = 7, Farthest = 8.6f;

    const float SecondsToLookAside = 0.4f;

    protected override IObject? GameToPlay => keyboard.Value;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isTaken = base.OnTap(point, pointerId);
        if (PanelOf(keyboard) is { IsOpen: true } && secretCode is { } hint) LookAt(hint);
        return isTaken;
    }

    /// <summary>The keyboard comes to the middle of the view, and nobody should have to know four figures by heart.</summary>
    void LookAt(IOSecretCode hint)
    {
        var room = iSystem.scrollingListner;
        float from = room.camPosition.X, way = hint.Position.X - from;
        if (Math.Abs(way) is > Nearest and < Farthest) return;
        float goal = hint.Position.X - Best * Math.Sign(hint.Position.X - Position.X);
        Run(IObject.Tween(Stage.TickSeconds / SecondsToLookAside, progress => room.JumpTo(Easing.EaseInOutQuad(from, goal, progress))));
    }
}
