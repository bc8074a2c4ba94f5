namespace Wuvi.Worlds.Castle.Yard;

/// <summary>What there is for it to wear.</summary>
public enum Accessories
{
    /// <summary>For the head.</summary>
    HEADWEAR = 0,

    /// <summary>For the back.</summary>
    BODYWEAR = 1,
}

/// <summary>Something for the animal to wear.</summary>
public sealed class IOAnimalBodyAccessories : IOSimple
{
    /// <summary>Where it is worn.</summary>
    public Accessories accessories;

    public override void Init()
    {
        base.Init();
        AssignAnimalPartIds();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.BASKET, ID.ANIMAL_BodyPart, ID.WALL, ID.GROUND);
    }

    public void AssignAnimalPartIds() => id = accessories == Accessories.HEADWEAR ? ID.ANIMAL_HEAD : ID.ANIMAL_BODYWEAR;
}
