namespace Wuvi.Core.Doors;

/// <summary>A curtain: a door that tells its listeners of every tap.</summary>
public class IOCurtain : IOAnimatedDoor
{
    public event Action? OnStateChaned;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!base.OnTap(point, pointerId)) return false;
        OnStateChaned?.Invoke();
        return true;
    }
}
