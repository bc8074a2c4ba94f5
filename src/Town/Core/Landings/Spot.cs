namespace Wuvi.Core.Landings;

/// <summary>Where a thing comes to rest.</summary>
/// <param name="Foot">The height of its lower edge.</param>
public readonly record struct Spot(float Foot, float Depth, float X);
