namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>A seat on a bench. It stays where it is.</summary>
public sealed class IOBench : IOChair
{
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;
}
