using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Castle.Yard;

/// <summary>Pastry in the shape of a horn.</summary>
public sealed class IOHornOnEatableitem : IOEatableItem;
