namespace Wuvi.Kit.Paths;

/// <summary>Beside an <see cref="IOPath"/>: what arrives at its end comes down on the floor, each at a place of its own.</summary>
public sealed class PathExit : Component
{
    const int Tries = 8;

    /// <summary>The piece of floor on which they land.</summary>
    public Shape landing = null!;

    protected override void Awake() => Get<IOPath>()!.OnPathCompleted += LetGo;

    void LetGo(IObject rider)
    {
        var area = landing.Bounds.Transformed(Node.World);
        rider.SetParent(null);
        rider.OwnFloor.LetFall(rider, Enumerable.Range(0, Tries)
            .Select(_ => new Vector2(Stage.RandomBetween(area.Left, area.Right), Stage.RandomBetween(area.Bottom, area.Top))));
    }
}
