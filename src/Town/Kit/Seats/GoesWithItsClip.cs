namespace Wuvi.Kit.Seats;

/// <summary>
/// Beside a vehicle's place among the layers: where a clip moves its picture, fingers find it and its riders, too.
/// Whatever turns or stretches is a layer under it.
/// </summary>
public sealed class GoesWithItsClip : Component, ILateUpdates, IComesHome
{
    Vector2 way;

    Vector3 IComesHome.WayHome => new(-way, 0);

    public void LateUpdate()
    {
        if (Node.Pose.Move == way) return;
        Node.LocalPosition += new Vector3(Node.Pose.Move - way, 0);
        way = Node.Pose.Move;
        // The clip has moved the picture already.
        Node.Flourish.Move = -way;
    }
}
