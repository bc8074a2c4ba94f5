namespace Wuvi.Kit.Gadgets;

/// <summary>Drifts sideways with the finger or the mouse, as if the room were tilted that way.</summary>
public class GyroManager : Component, IUpdates
{
    /// <summary>How far it leans at the edge of the view, and the part of the way that it goes in each tick.</summary>
    public float moveSpeed = 0.1f;

    /// <summary>How far it may go to the left and to the right of where it is at first.</summary>
    [Span] public float minX, maxX;

    float dirX;
    (float Least, float Most)? limits;

    /// <summary>From -1 at the left edge of the view to 1 at the right one.</summary>
    float Tilt => Stage.Pointers.LastPlace.X * 2 / Units.View.X - 1;

    public void Update()
    {
        var place = Node.LocalPosition;
        limits ??= (place.X - minX, place.X + maxX);
        dirX = Tilt * moveSpeed;
        float goal = Math.Clamp(dirX, limits.Value.Least, limits.Value.Most);
        Node.LocalPosition = place.SetX(float.Lerp(place.X, goal, Math.Clamp(moveSpeed, 0, 1)));
    }
}
