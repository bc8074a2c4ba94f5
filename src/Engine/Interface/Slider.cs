namespace Wuvi.Engine.Interface;

/// <summary>A knob on a level track, which follows a finger anywhere on it. The track goes from one colour over into another.</summary>
public sealed class Slider : Widget
{
    /// <summary>What it says at its left and at its right end.</summary>
    public float min, max = 1;

    /// <summary>Moves along the collider.</summary>
    [Own] public Node knob = null!;

    /// <summary>The track in the left colour, and over it one that appears towards the right, in the right colour.</summary>
    [Own] public SpriteRenderer leftColor = null!, rightColor = null!;

    Pointer? finger;

    /// <summary>A finger has moved the knob.</summary>
    public event Action<float>? Changed;

    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, min, max);
            var track = Get<Collider>()!.shape.Bounds;
            float x = float.Lerp(track.Left, track.Right, (field - min) / (max - min));
            knob.Position = Node.ToWorld(new(x, track.Centre.Y, knob.Position.Z - Node.Position.Z));
        }
    }

    public void SetColors(Tint left, Tint right) => (leftColor.tint, rightColor.tint) = (left, right);

    public override void OnPointerDown(Pointer pointer)
    {
        finger ??= pointer;
        OnDrag(pointer);
    }

    public override void OnDrag(Pointer pointer)
    {
        if (finger != pointer) return;
        var track = Get<Collider>()!.shape.Bounds;
        Value = float.Lerp(min, max, (Node.ToLocal(new(ToOwnWorld(pointer.Position), 0)).X - track.Left) / track.Size.X);
        Changed?.Invoke(Value);
    }

    public override void OnPointerUp(Pointer pointer)
    {
        if (finger == pointer) finger = null;
    }

    protected override void OnDisable() => finger = null;
}
