namespace Wuvi.Characters.Animals;

/// <summary>A place on an animal that takes things by itself.</summary>
public abstract class FourLeggedPart : IEntity
{
    [field: Own]
    public Animal fourLegged { get; private set; } = null!;

    public virtual void ReInitialize(Animal owner)
    {
        fourLegged = owner;
        SetISystem(owner.GetISystem());
    }
}
