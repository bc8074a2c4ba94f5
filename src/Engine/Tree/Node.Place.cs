namespace Wuvi.Engine.Tree;

// Where a node is: y points up, a smaller z is nearer, turns are degrees against the clock, a negative scale mirrors.
public sealed partial class Node
{
    /// <summary>What clips do to the picture of this node and its descendants. Shapes and positions do not follow.</summary>
    public Pose Pose = Pose.Rest;

    /// <summary>What code does to the picture on top of <see cref="Pose"/>: a squash, a sway.</summary>
    public Pose Flourish = Pose.Rest;

    /// <summary>
    /// A shake on top of both, such as of a head that says no. It has a place of its own, for the picture may move meanwhile, and whoever
    /// moves it sets <see cref="Flourish"/> without knowing of others.
    /// </summary>
    public Pose Shake = Pose.Rest;

    Matrix3x2 world = Matrix3x2.Identity;
    float worldZ;
    bool isStale = true;

    public Vector3 LocalPosition
    {
        get;
        set
        {
            field = value;
            Moved();
        }
    }

    public float LocalTurn
    {
        get;
        set
        {
            field = value;
            Moved();
        }
    }

    public Vector2 LocalScale
    {
        get;
        set
        {
            field = value;
            Moved();
        }
    } = Vector2.One;

    public Vector3 Position
    {
        get => new(World.Translation, worldZ);
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public float Turn
    {
        get => Parent == null ? LocalTurn : Parent.Turn + Parent.Handedness * LocalTurn;
        set => LocalTurn = Parent == null ? value : (value - Parent.Turn) * Parent.Handedness;
    }

    public Vector2 Scale
    {
        get => LocalScale * (Parent?.Scale ?? Vector2.One);
        set
        {
            var outer = Parent?.Scale ?? Vector2.One;
            LocalScale = new(outer.X == 0 ? value.X : value.X / outer.X, outer.Y == 0 ? value.Y : value.Y / outer.Y);
        }
    }

    public Matrix3x2 Local => Pose.Compose(LocalScale, LocalTurn, LocalPosition.AsVector2());

    public Matrix3x2 World
    {
        get
        {
            if (!isStale) return world;
            world = Parent == null ? Local : Local * Parent.World;
            worldZ = LocalPosition.Z + (Parent?.worldZ ?? 0);
            isStale = false;
            return world;
        }
    }

    /// <summary>Changes whenever <see cref="World"/> does, so that others can keep what they derive from it.</summary>
    internal int PlaceVersion { get; private set; }

    /// <summary>The node's picture in its parent's picture.</summary>
    internal Matrix3x2 Drawn => Flourish.Before(Shake.Before(Pose.Before(Local)));

    internal Matrix3x2 DrawnInWorld => Parent == null ? Drawn : Drawn * Parent.DrawnInWorld;

    float Handedness => World.GetDeterminant() < 0 ? -1 : 1;

    public Vector3 ToWorld(Vector3 local) => new(Vector2.Transform(local.AsVector2(), World), local.Z + worldZ);

    public Vector3 ToLocal(Vector3 point) =>
        new(Matrix3x2.Invert(World, out var inverse) ? Vector2.Transform(point.AsVector2(), inverse) : default, point.Z - worldZ);

    void Moved()
    {
        if (isStale) return;
        isStale = true;
        PlaceVersion++;
        foreach (var child in children) child.Moved();
    }
}
