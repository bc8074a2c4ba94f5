namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>Moves the basket to one side as long as a finger is on it.</summary>
public sealed class CandyMinigameController_MTF : IObject
{
    const float Speed = 5, LeftEnd = -1.31f, RightEnd = 1.33f;

    /// <summary>The stick that carries the basket.</summary>
    [Own] public Node? stick;

    /// <summary>It moves the basket to the left; else to the right.</summary>
    public bool left;

    /// <summary>A finger is on it.</summary>
    public bool pressed => IsSelected;

    public override void Init() => isStatic = true;

    public override void IUpdate()
    {
        if (pressed) Move();
        base.IUpdate();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        Squash(-2);
        iSystem.Audio.PlayOneShot("tap");
        return this;
    }

    /// <summary>One tick's way of the basket.</summary>
    public void Move()
    {
        if (stick != null) Slide(stick, left ? -1 : 1, Speed * Stage.TickSeconds);
    }

    internal static void Slide(Node stick, int direction, float most)
    {
        float x = stick.LocalPosition.X;
        if (direction < 0 ? x > LeftEnd : x < RightEnd) stick.LocalPosition = stick.LocalPosition.SetX(x + direction * most);
    }

    /// <summary>As far as one tick allows, towards a place in the world.</summary>
    internal static void SlideTowards(Node stick, float x)
    {
        float way = x - stick.Position.X;
        Slide(stick, Math.Sign(way), Math.Min(Math.Abs(way), Speed * Stage.TickSeconds));
    }
}
