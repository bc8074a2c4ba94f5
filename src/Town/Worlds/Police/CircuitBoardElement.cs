namespace Wuvi.Worlds.Police;

/// <summary>A piece of wire on a <see cref="CircuitBoard"/>.</summary>
public sealed class CircuitBoardElement : IOSimple
{
    /// <summary>Shows that the wire runs through.</summary>
    [Own] public Node? current;

    [Own] CircuitBoard? circuit;
    int index;
    float goal;
    int turnedAt = -1;

    public CircuitBoardElement() => pickSound = "pipe click";

    public override void Init() => isStatic = true;

    public void InitGame(CircuitBoard board, int place) => (circuit, index, goal) = (board, place, LocalRotation);

    /// <summary>A quarter to the left.</summary>
    public void Turn() => LocalRotationLerped = goal += 90;

    /// <summary>The board lays it out anew at each visit.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node;

    /// <summary>Whoever pulls at it turns it, too.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        var taker = base.OnPointerUp(point, pointerId);
        if (taker != null && !TouchCollider.Reaches(point)) OnTap(point, pointerId);
        return taker;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        // A quick finger that slips off its edge is a pull and a tap in one.
        if (turnedAt == Stage.Frame) return true;
        turnedAt = Stage.Frame;
        iSystem.Audio.PlayOneShot(pickSound);
        circuit?.onChange(index);
        return true;
    }
}
