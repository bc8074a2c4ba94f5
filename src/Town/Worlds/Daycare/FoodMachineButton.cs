namespace Wuvi.Worlds.Daycare;

/// <summary>A button of an <see cref="IEFoodMachine"/>. It is pale while it is off, and a press then shows which ones are on.</summary>
public sealed class FoodMachineButton : Button
{
    const float Paleness = 0.35f;

    public void SetInteractable(bool isOn)
    {
        interactable = isOn;
        foreach (var layer in Node.GetAllBelow<SpriteRenderer>(includeInactive: true)) layer.tint = Tint.White.Faded(isOn ? 1 : Paleness);
    }

    public override void OnPointerDown(Pointer pointer)
    {
        if (!interactable) Node.GetAbove<IEFoodMachine>()?.ShowWhatIsNext();
        base.OnPointerDown(pointer);
    }
}
