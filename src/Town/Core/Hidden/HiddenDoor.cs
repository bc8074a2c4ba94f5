namespace Wuvi.Core.Hidden;

/// <summary>A door that only its puzzle opens and shuts. Tapped, it rattles.</summary>
public sealed class HiddenDoor : IOAnimatedDoor
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (currentState != 0) return false;
        Node.Rattle();
        return true;
    }
}
