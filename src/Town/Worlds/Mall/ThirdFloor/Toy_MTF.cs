namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>A toy on the wheel. It stays there, and its like is won.</summary>
public sealed class Toy_MTF : IOSimple
{
    /// <summary>The toy that is won with it.</summary>
    public Template InstantiateObject = null!;

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    /// <summary>A finger on it means the wheel.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;
}
