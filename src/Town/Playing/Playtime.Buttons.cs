namespace Wuvi.Playing;

// Buttons by name, on panels and in scenes.
public sealed partial class Playtime
{
    /// <summary>The button of that name that a finger can reach now, or else the button of that thing in the scene.</summary>
    public Button Button(string name) =>
        Stage.Overlay.GetAllBelow<Button>().Concat(Stage.Root.GetAllBelow<Button>())
            .FirstOrDefault(button => button.Name == name && Stage.Pointers.WidgetAt(button.CentreInView) == button)
        ?? Find<Button>(name);

    public Playtime Click(string name) => Click(Button(name));

    /// <summary>On the keys of the gate for grown-ups, and waits for its verdict.</summary>
    public Playtime TypeYear(int year)
    {
        foreach (char digit in $"{year}") Click($"{digit}");
        return Wait(1.5f);
    }
}
