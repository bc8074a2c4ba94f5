namespace Wuvi.Services;

/// <summary>The dialogs that the services make copies of.</summary>
public sealed class PluginResources : Component
{
    /// <summary>The gate that asks for a year of birth.</summary>
    public Template parentalGateAge = null!;

    /// <summary>The gate that asks a question of its own.</summary>
    public Template ParentalGate = null!;

    /// <summary>The short way to ask for stars.</summary>
    public Template RateUsDialog = null!;

    /// <summary>The letter to the makers.</summary>
    public Template Feedback = null!;

    public Node? GetChild(string name) => Node.Children.FirstOrDefault(child => child.Name == name);

    public T? GetChild<T>(string name) where T : class => GetChild(name)?.Get<T>();
}
