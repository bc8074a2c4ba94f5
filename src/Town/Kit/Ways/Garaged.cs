namespace Wuvi.Kit.Ways;

/// <summary>On all of a vehicle that drives out of the room and back by itself: it is saved as if it stood in its place.</summary>
public sealed class Garaged : Component, IComesHome
{
    public Vector3 Place { get; set; }

    Vector3 IComesHome.WayHome => Place - Node.Position;
}
