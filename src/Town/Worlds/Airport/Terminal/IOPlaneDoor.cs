namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>The door of the plane, which opens by itself for whoever comes along the walkway.</summary>
public sealed class IOPlaneDoor : IOAnimatedDoor;
