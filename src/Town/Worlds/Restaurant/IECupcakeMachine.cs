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

    /// <summary>The two arrows.</summary>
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

/// <summary>A button of the cupcake machine. A tap plays its clip "Tap".</summary>
public abstract class IOMachineButton : IOTapTarget
{
    [Own] protected Animator? _buttonAnimator;

    /// <summary>The machine.</summary>
    [field: Own] public IECupcakeMachine controller { get; set; } = null!;

    public override void Init()
    {
        base.Init();
        id = ID.CUPCAKE_MACHINE_BUTTON;
        _buttonAnimator = Get<Animator>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        _buttonAnimator?.SetTrigger("Tap");
        OnButtonPressed();
        return true;
    }

    public virtual void OnButtonPressed() { }
}

/// <summary>Puts its topping onto the cake in the display, in place of any other, or takes it off again.</summary>
public sealed class IOToppingsButton : IOMachineButton
{
    /// <summary>Plays "Toppings" on the topping in the display.</summary>
    [Own] public Animator toppingsAnimator = null!;

    /// <summary>The topping on a cake.</summary>
    public Sprite toppingSprite = null!;

    /// <summary>Heard when the topping comes; left out, a click.</summary>
    [SoundKey] public string? tapSound = "RestaurantScene_cupcake machine button clicks";

    public override void Init()
    {
        base.Init();
        RemoveTopping();
    }

    public override void OnButtonPressed()
    {
        if (!controller.ToppingsButtonPressed(this)) return;
        toppingsAnimator.Node.Show(true);
        toppingsAnimator.SetTrigger("Toppings");
        iSystem.Audio.PlayOneShot(tapSound);
    }

    public void RemoveTopping() => toppingsAnimator.Node.Show(false);

    protected override void Check(SettingsCheck check) => check.NeedsClip(nameof(toppingsAnimator), toppingsAnimator, "Toppings");
}
