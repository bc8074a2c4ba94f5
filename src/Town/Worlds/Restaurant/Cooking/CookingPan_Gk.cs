namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>
/// A pan that takes three ingredients, one from each tray in turn. The second decides on the dish.
/// </summary>
public sealed class CookingPan_Gk : CookingPan
{
    /// <summary>
    /// The dishes. The first is what comes of a single ingredient; the others are chosen by the second ingredient's number.
    /// </summary>
    public List<Sprite> iOEatableSprites = [];

    /// <summary>Heard when the fire is lit.</summary>
    [SoundKey] public string? redButtonSound;

    /// <summary>How its switch looks while the fire burns, and while it does not.</summary>
    [Own] public List<SpriteRenderer> switchSprites = [];

    /// <summary>Red heat below the pan.</summary>
    [Own] public SpriteRenderer glow = null!;

    /// <summary>A light around each tray, and the last around the bell: that of whatever comes next is on.</summary>
    [Own] public List<Node> trayLights = [];

    TimedTask? fading;

    protected override int MostFood => 3;

    protected override Node Switch => switchSprites[1].Node;

    public override void Init()
    {
        base.Init();
        glow.tint = glow.tint.Faded(0);
        glow.Node.Show(true);
        ShowWhatIsNext();
    }

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        ShowWhatIsNext();
    }

    /// <summary>What is in it becomes the dish. An empty pan makes none.</summary>
    public override void SwitchOff()
    {
        eatableReadyItem = Count > 0 ? iOEatableSprites[counter] : null;
        base.SwitchOff();
        ShowWhatIsNext();
    }

    protected override bool IsNext(FoodMinigame food) => food.foodSorting == foodSort;

    protected override void ShowFire(bool burns)
    {
        if (burns) iSystem.Audio.PlayOneShot(redButtonSound);
        fading?.Stop();
        fading = iSystem.Run(burns ? FadeIn(glow) : FadeOut(glow));
        ShowWhatIsNext();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (iOEatableSprites.Count == 0) check.Mistake(nameof(iOEatableSprites), "it cooks nothing: name a picture for each dish");
        if (switchSprites.Count != 2) check.Mistake(nameof(switchSprites), "it needs two: on, and off");
    }

    void ShowWhatIsNext()
    {
        foreach (var (place, look) in switchSprites.Index()) look.Node.Show(turnedOn == (place == 0));
        foreach (var (place, light) in trayLights.Index()) light.Show(turnedOn && place == foodSort);
    }
}
