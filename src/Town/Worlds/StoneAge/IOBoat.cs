using Wuvi.Kit.Painting;
using Wuvi.Kit.Water;

namespace Wuvi.Worlds.StoneAge;

/// <summary>
/// A boat on the river. A finger pushes it to the left and the right, and it glides on with everybody in it. It wears the colour in which
/// a boat was painted last, wherever that was.
/// </summary>
public sealed class IOBoat : DrivenBoat
{
    const float Slowing = 0.925f, Fastest = 1, AlmostStill = 0.001f, Nudge = 0.12f;

    /// <summary>The ends of its track, counted from where the scene places it.</summary>
    [Span] public float minX = -5, maxX = 5;

    /// <summary>Its seats, which it saves.</summary>
    public Links<IObject> childObjects = new();

    /// <summary>What takes the colour.</summary>
    [Own] public List<SpriteRenderer> coloringBoat = [];

    /// <summary>Heard as it is pushed.</summary>
    [SoundKey] public string? pushSound;

    Vector3 initPos;
    float moveSpeed;

    public override bool SavesItsParts => true;

    public override bool IsAtRest => base.IsAtRest && moveSpeed == 0;

    public override void Init()
    {
        (isStatic, initPos) = (true, Position);
        foreach (var seat in childObjects) seat.SetISystem(iSystem);
        TakeNewColour();
    }

    /// <summary>It keeps its place on the river, and follows the finger from there.</summary>
    public override void OnSelected() => iSystem.Audio.PlayOneShot(pushSound);

    /// <summary>A tap nudges it away from the finger, and so tells that it can be pushed.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(pushSound);
        moveSpeed = point.X < Position.X ? Nudge : -Nudge;
        return true;
    }

    public override Vector3 OnPositionUpdate(Vector3 position) =>
        base.OnPositionUpdate(new(Math.Clamp(position.X, initPos.X + minX, initPos.X + maxX), initPos.Y, initPos.Z));

    public override void OnMoved(Vector2 moveVector)
    {
        if (IsSelected) moveSpeed = Math.Clamp(moveVector.X, -Fastest, Fastest);
        base.OnMoved(moveVector);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (moveSpeed == 0) return;
        Position += moveSpeed * Vector3.UnitX;
        moveSpeed = Math.Abs(moveSpeed) < AlmostStill ? 0 : moveSpeed * Slowing;
    }

    [Saved("colour")]
    Tint? Colour
    {
        get => coloringBoat.FirstOrDefault()?.tint;
        set => Paint(value!.Value);
    }

    /// <summary>The news of its colour has arrived once it is written here.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        SceneObjectConnection.Current?.Node.Destroy();
        node = base.ToJSON(node).WithName(this);
        node.SetPosition(Position);
        node["children"] = new JsonArray([.. childObjects.Select(seat => seat.ToJSONSafely())]);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Position() is { } place) Position = place;
        TakeNewColour();
        if (node.Entry("children") is not JsonArray saved) return;
        foreach (var (seat, item) in childObjects.Zip(saved))
            if (item != null) Log.Guard(seat, seat => seat.FromJSON(item));
    }

    void TakeNewColour()
    {
        if (SceneObjectConnection.Current is { isBoatRepaired: true } painted) Paint(painted.boatColor);
    }

    void Paint(Tint colour)
    {
        foreach (var layer in coloringBoat) layer.tint = colour;
    }
}
