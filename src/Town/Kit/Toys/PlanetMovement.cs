namespace Wuvi.Kit.Toys;

/// <summary>A planet of an <see cref="IOPlanetarySystem"/>.</summary>
public sealed class PlanetMovement : Component, IStartsAnew
{
    /// <summary>How far it goes in a second.</summary>
    [Span] public float speed = 1;

    Bounds bounds;

    public void SetUpBoundary(Bounds display) => bounds = display;

    /// <summary>What has left the display on one side comes in again on the other.</summary>
    public void MovePlanet(Vector3 direction)
    {
        var at = Node.Position + direction * speed * Stage.TickSeconds;
        float half = bounds.Size.X / 2 + (Get<SpriteRenderer>()?.Bounds.Size.X ?? 0) / 2, middle = bounds.Centre.X;
        if (direction.X < 0 && at.X < middle - half) at.X += 2 * half;
        else if (direction.X >= 0 && at.X > middle + half) at.X -= 2 * half;
        Node.Position = at;
    }
}
