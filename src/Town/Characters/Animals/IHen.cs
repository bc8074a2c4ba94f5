namespace Wuvi.Characters.Animals;

/// <summary>A hen, whether somebody's pet or the farm's. She has the clips "Idle", "Sit" and "Eat".</summary>
public interface IHen
{
    /// <summary>How many eggs she lays until the next visit.</summary>
    const int MostEggs = 5;

    /// <summary>The eggs that she is yet going to lay.</summary>
    int eggCount { get; set; }

    Animator henAnimation { get; }
}

/// <summary>The hen among the pets. She lays and eats as the farm's hens do.</summary>
public sealed class PetHen : PetBehaviour, IHen
{
    public int eggCount { get; set; } = IHen.MostEggs;

    public Animator henAnimation => animator;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.HEN_COOP, ID.FOOD_BOWL);
    }
}
