namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>The moving surface of a belt: a strip of slats that this node's mask cuts to the length of the belt.</summary>
public sealed class IEMovingConveyorBelt : IEntity
{
    /// <summary>The slats, drawn longer than the belt by one of them.</summary>
    [Own] public Node strip = null!;

    /// <summary>How far it is from one slat of the belt to the next.</summary>
    [Span] public float pitch = 0.4f;

    float way;

    /// <summary>Nothing is put on it, but on the belt.</summary>
    public override void Init() => MainCollider.Enabled = false;

    /// <summary>Goes on by so much. After each slat it looks as before, and begins again.</summary>
    public void Move(float x)
    {
        way = (way + x) % pitch;
        strip.Flourish.Move.X = way;
    }
}
