using Wuvi.Characters.Animals;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Tools;

/// <summary>Tilts, puffs and hums over the kinds that it is for, and changes nothing.</summary>
public abstract class SalonProduct(params int[] targets) : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.SALON_OBJECTS_HOVER;
        onReleaseFilter.AddInteractors(targets);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!IsFor(interactor)) return base.OnHoverEnter(interactor);
        Get<ToolAtWork>()?.Start();
        interactor.Node.GetAbove<Emoticons>()?.ShowEmotions(Emoji.Love);
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        Get<ToolAtWork>()?.Stop();
    }

    /// <summary>Whether it is for a thing: by class, for other things share the kinds.</summary>
    protected abstract bool IsFor(IEntity entity);
}

/// <summary>Works while it is held over hair, or over a big animal.</summary>
public sealed class IOHairProducts() : SalonProduct(ID.CHARACTER_HAIR, ID.FOUR_LEGGED)
{
    protected override bool IsFor(IEntity entity) => entity is CharacterHair or FourLeggedBehaviour;
}

/// <summary>Works while it is held over a face.</summary>
public sealed class IOFaceProducts() : SalonProduct(ID.CHARACTER_MOUTH)
{
    protected override bool IsFor(IEntity entity) => entity is CharacterMouth;
}
