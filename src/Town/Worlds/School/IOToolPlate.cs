using Wuvi.Kit.Cooking;

namespace Wuvi.Worlds.School;

/// <summary>A plate for tools or food. Without "multiples" it takes one food, but any number of tools.</summary>
public sealed class IOToolPlate : IOPlateSimple;
