namespace Wuvi.Worlds.Jungle;

/// <summary>A patch of soil: a tap, and some plant or other comes up, half as large as it will be in the hand.</summary>
public sealed class IOPlantSpawner : OneAtATime
{
    const float SizeInSoil = 0.5f, SecondsToGrow = 0.5f;

    /// <summary>What may come up.</summary>
    public List<Template> plantPrefabs = [];

    /// <summary>Where the plant comes up.</summary>
    [Own] public Node restPoint = null!;

    /// <summary>A plant waits to be picked.</summary>
    public bool isPlantCreated => IsBusy;

    /// <summary>A grown plant must not hide the next.</summary>
    protected override float StepOut => 1.9f;

    /// <summary>Makes a plant, unless one waits.</summary>
    public void InstantiateObject()
    {
        if (!isPlantCreated) Run(Grow(Offer(plantPrefabs, restPoint)));
    }

    protected override void Begin() => InstantiateObject();

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (plantPrefabs.Count == 0) check.Mistake(nameof(plantPrefabs), "nothing can grow there");
    }

    /// <summary>Whoever is quicker has it at its full size at once.</summary>
    Steps Grow(Link<IObject> sprout) => IObject.Tween(Stage.TickSeconds / SecondsToGrow, progress =>
    {
        if (sprout.Value is { } plant && plant.Parent == this) plant.LocalScale = new(Easing.EaseOutBack(0, SizeInSoil, progress));
    });
}
