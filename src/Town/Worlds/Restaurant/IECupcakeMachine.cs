namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// Bakes cupcakes to order. Two arrows page through the cakes, each topping has a button, and a last one bakes what the display shows.
/// It begins each visit with the first cake and no topping.
/// </summary>
public sealed class IECupcakeMachine : IEntity, IStartsAnew
{
    const string Tap = "Tap";

    /// <summary>Shows the chosen cake.</summary>
    [Own] public SpriteRenderer cupcakeDisplay = null!;

    /// <summary>The cakes, in the order of the arrows.</summary>
    public List<Sprite> cupcakeSprites = [];

    /// <summary>The arrows that page through the cakes.</summary>
    [Own] public Animator forwardButton = null!, backButton = null!;

    /// <summary>Heard when an arrow is pressed; left out, a scanner.</summary>
    [SoundKey] public string? tapSound = "barcode scanner";

    [Own] List<IOToppingsButton> _toppingsButtons = [];
    [Own] IOCupcakeSpawner _cupcakeSpawner = null!;
    [Own] IOToppingsButton? _currentTopping;
    int _currentCupcake;

    public Sprite CurrentCupcakeSprite => cupcakeSprites[_currentCupcake];

    /// <summary>None without a topping.</summary>
    public Sprite? CurrentToppingSprite => _currentTopping?.toppingSprite;

    public override void Init()
    {
        id = ID.CUPCAKE_MACHINE;
        _toppingsButtons = Node.GetAllBelow<IOToppingsButton>(includeInactive: true);
        _cupcakeSpawner = Node.GetBelow<IOCupcakeSpawner>(includeInactive: true)!;
        foreach (var button in _toppingsButtons.Append<IOMachineButton>(_cupcakeSpawner)) button.controller = this;
        cupcakeDisplay.sprite = CurrentCupcakeSprite;
    }

    /// <summary>For the arrows. At either end the cake stays, and the arrow gives way all the same.</summary>
    public void ChangeCupcake(bool forward)
    {
        (forward ? forwardButton : backButton).SetTrigger(Tap);
        _currentCupcake = Math.Clamp(_currentCupcake + (forward ? 1 : -1), 0, cupcakeSprites.Count - 1);
        cupcakeDisplay.sprite = CurrentCupcakeSprite;
        PlayTapSound();
    }

    /// <summary>Whether the button's topping is chosen now. Pressed again, it is taken off.</summary>
    public bool ToppingsButtonPressed(IOToppingsButton button)
    {
        foreach (var other in _toppingsButtons) other.RemoveTopping();
        _currentTopping = _currentTopping == button ? null : button;
        return _currentTopping != null;
    }

    public void PlayTapSound() => iSystem.Audio.PlayOneShot(tapSound);

    protected override void Check(SettingsCheck check)
    {
        if (cupcakeSprites.Count == 0) check.Mistake(nameof(cupcakeSprites), "it bakes nothing: name a picture for each cake");
        if (Node.GetBelow<IOCupcakeSpawner>(includeInactive: true) == null)
            check.Mistake(nameof(cupcakeSprites), "one of its nodes has to be an IOCupcakeSpawner");
        check.NeedsClip(nameof(forwardButton), forwardButton, Tap);
        check.NeedsClip(nameof(backButton), backButton, Tap);
    }
}
