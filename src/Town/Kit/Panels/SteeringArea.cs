namespace Wuvi.Kit.Panels;

/// <summary>What a finger steers in a game. Points are in the world.</summary>
public interface ISteered
{
    void OnPointerDown(Vector2 point);

    void OnDrag(Vector2 point);

    void OnPointerUp();
}

/// <summary>Where one may steer: the first finger has it until it is lifted, whatever else rests there.</summary>
public abstract class SteeringArea : Widget
{
    Pointer? finger;

    /// <summary>None while there is nothing to steer.</summary>
    protected abstract ISteered? Steered { get; }

    public override void OnPointerDown(Pointer pointer)
    {
        if (finger != null || Steered is not { } player) return;
        finger = pointer;
        player.OnPointerDown(ToOwnWorld(pointer.Position));
    }

    public override void OnDrag(Pointer pointer)
    {
        if (finger == pointer) Steered?.OnDrag(ToOwnWorld(pointer.Position));
    }

    public override void OnPointerUp(Pointer pointer)
    {
        if (finger != pointer) return;
        finger = null;
        Steered?.OnPointerUp();
    }

    /// <summary>Whoever still has a finger there must press anew.</summary>
    protected void ForgetFinger() => finger = null;
}
