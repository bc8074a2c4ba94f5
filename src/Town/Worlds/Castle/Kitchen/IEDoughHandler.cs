namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>Belongs to what handles dough. It does nothing by itself.</summary>
public sealed class IEDoughHandler : Component;
