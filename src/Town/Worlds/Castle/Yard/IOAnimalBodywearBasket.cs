namespace Wuvi.Worlds.Castle.Yard;

/// <summary>What a basket is for.</summary>
public enum BasketType
{
    /// <summary>For the head.</summary>
    HEADWEAR = 0,

    /// <summary>For the back.</summary>
    BODYWEAR = 1,
}

/// <summary>A basket for what the animal wears. It stands on the floor, and nowhere else.</summary>
public sealed class IOAnimalBodywearBasket : IOBasket
{
    /// <summary>What it is for. It takes the other as well.</summary>
    public BasketType basketType;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, basketType == BasketType.HEADWEAR ? ID.ANIMAL_HEAD : ID.ANIMAL_BODYWEAR);
    }
}
