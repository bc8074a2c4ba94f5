namespace Wuvi.Core.Doors;

/// <summary>What shuts a compartment: a door, a lid, a wall in front.</summary>
public interface IShuts : IMortal
{
    bool IsShut { get; }

    /// <summary>Whoever stands inside may look out as far as she likes: it opens upwards, or shuts nobody in.</summary>
    bool CanBeLookedOver => false;
}

/// <summary>A slot behind a door. While it is shut, no finger and no drop finds it or what is in it, however that got there.</summary>
sealed class Compartment : Component
{
    bool isShut;

    public Link<IShuts> Door { get; set; }

    /// <summary>While a scene is restored all compartments stand open for what was in them; only their doors know better.</summary>
    public static bool IsBehindShutDoor(Node node) =>
        node.SelfAndAncestors().Any(above => above.Get<Compartment>()?.Door.Value is { IsShut: true });

    public static bool ShutsIn(Node? node) => node != null && (node.Get<Compartment>() is { isShut: true } || ShutsIn(node.Parent));

    /// <summary>For whatever has just come to a new place. What comes out of a shut one can be had again, whoever takes it out.</summary>
    public static void Admit(Node arrival, bool wasShutIn = false)
    {
        bool isShutIn = ShutsIn(arrival);
        if (isShutIn || wasShutIn) SetColliders(arrival, !isShutIn);
    }

    public void SetOpen(bool open)
    {
        isShut = !open;
        Get<Collider>()?.Enabled = open;
        SetColliders(Node, open);
    }

    static void SetColliders(Node tree, bool open)
    {
        foreach (var thing in tree.All<IObject>(includeInactive: true)) thing.ToggleAllColliders(open);
    }
}
