namespace Wuvi.Characters.Animals;

public enum AnimalCategory { SHEEP, COW, GOAT, HORSE }

/// <summary>An animal that is big enough to ride. Pressed and not dragged, it exercises.</summary>
public sealed class FourLeggedBehaviour : Animal
{
    const float SecondsToHold = 1.5f;

    /// <summary>What a farm's machines know it as.</summary>
    public AnimalCategory animalType;

    TimedTask? holdTimer;

    public override void Init()
    {
        base.Init();
        id = ID.FOUR_LEGGED;
    }

    /// <summary>The timer outlasts the finger, so a child who cannot hold still yet sees the exercise after a tap.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        holdTimer?.Stop();
        holdTimer = LateExec(OnHold, Wait.Seconds(SecondsToHold));
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        holdTimer?.Stop();
        return base.OnPointerDrag(point, pointerId);
    }

    public void OnHold() => animator.Play("exercise_1");
}
