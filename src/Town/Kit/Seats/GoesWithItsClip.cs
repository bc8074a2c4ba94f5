namespace Wuvi.Kit.Seats;

/// <summary>
/// Beside the place of a vehicle or a swing among the layers: where a clip moves and turns its picture, fingers find it and its riders,
/// too. What stretches is a layer under it.
/// </summary>
public sealed class GoesWithItsClip : Component, ILateUpdates, IComesHome
{
    Vector2 way;
    float turn;

    Vector3 IComesHome.WayHome => new(-way, 0);

    public void LateUpdate()
    {
        if (Node.Pose.Move == way && Node.Pose.Turn == turn) return;
        Node.LocalPosition += new Vector3(Node.Pose.Move - way, 0);
        Node.LocalTurn += Node.Pose.Turn - turn;
        (way, turn) = (Node.Pose.Move, Node.Pose.Turn);
        // The clip has moved the picture already.
        ref var picture = ref Node.Flourish;
        picture.Turn = -turn;
        picture.Move = Vector2.Transform(picture.About - way, Matrix3x2.CreateRotation(float.DegreesToRadians(-turn))) - picture.About;
    }
}
