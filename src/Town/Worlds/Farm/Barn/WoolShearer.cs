using Wuvi.Characters.Animals;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>Shears for wool. They tickle every big animal; a sheep loses a bundle of wool every second and a half.</summary>
public sealed class WoolShearer : IObject
{
    const float SecondsABundle = 1.5f;

    /// <summary>Plays "anim1" while it is held, and "anim0" at rest.</summary>
    [Own] public Animator? animator;

    /// <summary>The bundle of wool.</summary>
    public Template? spawnObj;

    /// <summary>How far it can be pulled.</summary>
    [Span] public float radius = 6;

    /// <summary>Heard while it shears.</summary>
    [SoundKey] public string? machineSound;

    float hoverTime;
    OncePerTick ticks;

    public bool isSelected => IsSelected;

    public override void Init()
    {
        onReleaseFilter.AddInteractors(ID.FUR, ID.FOUR_LEGGED);
        StartPosition = Position;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        hoverTime = 0;
        if (interactor is not FourLeggedBehaviour animal) return base.OnHoverEnter(interactor);
        animal.animator.Restart("Jump");
        animal.PlaySound(animal.animalSound);
        if (animal.animalType == AnimalCategory.SHEEP) iSystem.Audio.PlayInLoop(machineSound);
        return true;
    }

    /// <summary>The end of a hover is the beginning of the next, with another jump.</summary>
    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not FourLeggedBehaviour animal) return base.OnHover(interactor);
        if (ticks.IsNew(Stage)) hoverTime += Stage.TickSeconds;
        if (hoverTime <= SecondsABundle) return true;
        if (animal.animalType == AnimalCategory.SHEEP && spawnObj != null) DropWool(spawnObj);
        return false;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor is FourLeggedBehaviour animal)
        {
            animal.animator.Play(Animal.Rest);
            iSystem.Audio.StopInLoopSound();
        }
        base.OnHoverExit(interactor);
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(this.OnItsCord(position, radius));

    public override void OnSelected()
    {
        base.OnSelected();
        animator?.Play("anim1");
    }

    public override void OnReleased()
    {
        base.OnReleased();
        animator?.Play("anim0");
    }

    void DropWool(Template bundle)
    {
        var wool = this.ProduceFresh(bundle, Position, thing => thing is IOWool);
        wool.OnReleased();
    }
}
