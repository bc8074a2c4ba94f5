using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Tools;

/// <summary>Works while it is held over a face.</summary>
public sealed class IOFaceProducts() : SalonProduct(ID.CHARACTER_MOUTH)
{
    protected override bool IsFor(IEntity entity) => entity is CharacterMouth;
}
