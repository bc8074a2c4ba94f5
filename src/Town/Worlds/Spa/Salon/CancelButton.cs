namespace Wuvi.Worlds.Spa.Salon;

/// <summary>On the panel: a tap ends the game, as the button in the corner does.</summary>
public sealed class CancelButton : IOTapTarget
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (iSystem.Node.First<Nailpaint_Minigame>() is not { } minigame) return base.OnTap(point, pointerId);
        Squash();
        PlaySound("nail-wash");
        minigame.BackTo();
        return true;
    }
}
