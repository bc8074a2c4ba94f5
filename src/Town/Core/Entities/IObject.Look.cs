namespace Wuvi.Core.Entities;

// What makes a thing feel soft. All of it is picture only: boxes and places never know.
public abstract partial class IObject
{
    const float Springiness = 0.22f, Damping = 0.78f, DegreesPerSpeed = 36, MostLean = 9, RisePerTick = 0.03f;

    [Own] GroundShadow? shadow;
    float squash, squashSpeed, lean, rise, wantedRise, aside;

    protected virtual bool Stands => !IsSelected && !IsMoving && !IsAloft && Parent is null or (IEGroundSurface and not IWater);

    /// <summary>Gives like rubber and springs back; a negative strength stretches. Large things give less.</summary>
    public void Squash(float strength = 1) => squashSpeed = strength * 0.07f / Math.Max(1, Math.Max(Width, Height));

    /// <summary>It is there at once, and its picture takes its time.</summary>
    /// <param name="way">Back to where it is seen now.</param>
    void ShowComing(Vector2 way)
    {
        if (!Node.ActiveInTree) return;
        rise += way.Y;
        aside += way.X;
    }

    void PrepareLook()
    {
        if (!IsLoose)
        {
            // A part that is drawn without a pivot of its own, as most buttons are, would else swing about the foot of its machine.
            var box = MainCollider.shape.Bounds;
            if (prefabGuid == "" && !box.Touches(default, Math.Max(box.Size.X, box.Size.Y))) Node.Flourish.About = box.Centre;
            return;
        }
        Node.IsGroup = true;
        shadow ??= GroundShadow.Under(Node);
    }

    void UpdateLook()
    {
        if (Stands) shadow?.FollowTurn();
        shadow?.FadeTo(Stands);
        if (rise != wantedRise)
        {
            float pace = Math.Max(RisePerTick, Math.Abs(wantedRise - rise) * 0.2f);
            Node.Flourish.Move.Y = rise += Math.Clamp(wantedRise - rise, -pace, pace);
        }
        if (aside != 0)
        {
            float pace = Math.Max(RisePerTick, Math.Abs(aside) * 0.2f);
            Node.Flourish.Move.X = aside -= Math.Clamp(aside, -pace, pace);
        }
        float wantedLean = !IsSelected || isStatic ? 0
            : isInsideWater ? LeanInWater
            : Math.Clamp(dragVector.X * DegreesPerSpeed, -MostLean, MostLean);
        if (squash == 0 && squashSpeed == 0 && lean == 0 && wantedLean == 0) return;

        squashSpeed = (squashSpeed - squash * Springiness) * Damping;
        squash += squashSpeed;
        lean = float.Lerp(lean, wantedLean, 0.25f);
        if (Math.Abs(squash) + Math.Abs(squashSpeed) < 0.0005f) squash = squashSpeed = 0;
        if (Math.Abs(lean) < 0.01f) lean = 0;
        (Node.Flourish.Stretch, Node.Flourish.Turn) = (new(1 + squash, 1 - squash), -lean);
    }
}
