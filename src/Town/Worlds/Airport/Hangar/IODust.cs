namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>Marks a layer of dust.</summary>
public sealed class IODust : Component;
