namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>A potted plant that grows by one stage with every second of water. Once it is thrown away, a seedling comes back.</summary>
public sealed class IOHotelPlant : IOSimple
{
    const float SecondsPerStage = 1, SecondsToSparkle = 1;

    /// <summary>Heard at each new stage.</summary>
    [SoundKey] public string? plantGrowthSound;

    /// <summary>Sparkles when it has grown up.</summary>
    [Own] public Particles? particleEffect;

    /// <summary>Its picture at each stage. Before the first it looks as it is drawn.</summary>
    public List<Sprite> growthStateSprites = [];

    /// <summary>Shows its picture; left out, its first layer.</summary>
    [Own] public SpriteRenderer? plantRenderer;

    Sprite? seedling;

    /// <summary>The place in the list of what it shows; -1 as long as nobody has watered it.</summary>
    public int currentState { get; private set; } = -1;

    /// <summary>There is nothing left to grow.</summary>
    public bool IsGrowthDone => currentState >= growthStateSprites.Count - 1;

    public override void Init()
    {
        base.Init();
        id = ID.GROWABLE;
        particleEffect?.playing = false;
        plantRenderer ??= _renderer;
        seedling = plantRenderer!.sprite;
    }

    /// <summary>For whoever waters it, and runs until it has grown up.</summary>
    public Steps GrowthToNextStage()
    {
        while (!IsGrowthDone)
        {
            yield return Wait.Seconds(SecondsPerStage);
            Show(currentState + 1);
            Squash(-2);
            iSystem.Audio.PlayOneShot(plantGrowthSound);
        }
        Run(Sparkle());
    }

    [Saved("stage", OnlyIfSet = true)]
    int? GrownTo
    {
        get => currentState >= 0 ? currentState : null;
        set => Show(Math.Clamp(value!.Value, -1, growthStateSprites.Count - 1));
    }

    protected override void UseUp()
    {
        Show(-1);
        base.UseUp();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (growthStateSprites.Count == 0) check.Mistake(nameof(growthStateSprites), "it has no picture to grow into");
    }

    void Show(int stage) => (currentState, plantRenderer!.sprite) = (stage, growthStateSprites.ElementAtOrDefault(stage) ?? seedling);

    Steps Sparkle()
    {
        particleEffect?.playing = true;
        yield return Wait.Seconds(SecondsToSparkle);
        particleEffect?.playing = false;
    }
}
