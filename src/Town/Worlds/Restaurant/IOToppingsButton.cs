namespace Wuvi.Worlds.Restaurant;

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
