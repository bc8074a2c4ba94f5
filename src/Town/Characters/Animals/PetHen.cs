namespace Wuvi.Characters.Animals;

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
