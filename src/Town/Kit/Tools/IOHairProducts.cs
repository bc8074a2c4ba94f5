using Wuvi.Characters.Animals;
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Tools;

/// <summary>Works while it is held over hair, or over a big animal.</summary>
public sealed class IOHairProducts() : SalonProduct(ID.CHARACTER_HAIR, ID.FOUR_LEGGED)
{
    protected override bool IsFor(IEntity entity) => entity is CharacterHair or FourLeggedBehaviour;
}
