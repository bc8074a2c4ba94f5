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
