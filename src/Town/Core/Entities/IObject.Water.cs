namespace Wuvi.Core.Entities;

/// <summary>A ground that things are in, not on.</summary>
public interface IWater
{
    /// <summary>The height below which the thing is wet.</summary>
    float LineOn(IObject thing);

    /// <summary>A finger moves a thing that is in it. False when that has taken the thing out.</summary>
    bool Drag(IObject thing);

    /// <summary>The finger lets go of a thing that is in it.</summary>
    void Release(IObject thing);
}

// The object's side of being in water. Bobbing and tilting are picture only, so that nothing drifts from visit to visit.
public abstract partial class IObject
{
    const float UsualDraught = 0.4f, BobSpeed = 1.35f, BobSoftness = 0.1f, WaterTilt = 7, LeastPull = 0.002f;

    /// <summary>In water it goes to the bottom.</summary>
    public bool canSink;

    /// <summary>The height on it up to which it lies in water; left out, two fifths of its box.</summary>
    [Place] public float? waterHeightOffset;

    float bobHeight, bobPhase;

    /// <summary>How it looks while it is in water.</summary>
    [field: Own]
    public WaterData waterData => field ??= new(this);

    public bool isInsideWater => Parent is IWater;

    /// <summary>How far above its place its float line is, or will be when it has grown.</summary>
    public float WaterHeightOffset =>
        (waterHeightOffset ?? MainCollider.shape.Bounds.Bottom + MainCollider.shape.Size.Y * UsualDraught) * Node.Scale.Y * Growth.Y;

    /// <summary>Pulled through water, a floater lifts its bow.</summary>
    float LeanInWater => canSink || Math.Abs(dragVector.X) < LeastPull ? 0 : -Math.Sign(dragVector.X) * WaterTilt;

    public virtual void StartFloating(float height) => (bobHeight, bobPhase) = (height, Stage.RandomBetween(0, 3));

    public virtual void StopFloating() => bobHeight = 0;

    /// <summary>From now on all its sprites, and those of what it carries, have this colour below the water's line.</summary>
    public virtual void SetWaterMaterial(Tint colour, Node? foam) => waterData.Begin(colour, foam);

    public virtual void SetDefaultMaterial()
    {
        waterData.End();
        StopFloating();
        Node.Flourish.Move = default;
    }

    /// <summary>Asked in every tick, not at drag events: the object trails the finger, and may cross the edge after the last one.</summary>
    void UpdateInWater(IWater water)
    {
        if (IsSelected && !isStatic && !water.Drag(this))
        {
            SetParent(null);
            OnSelected();
            return;
        }
        float bob = bobHeight * (float)Math.Sin(Stage.Time * BobSpeed + bobPhase);
        Node.Flourish.Move.Y = float.Lerp(Node.Flourish.Move.Y, bob, BobSoftness);
        waterData.SetWaterHeight(water.LineOn(this));
    }
}
