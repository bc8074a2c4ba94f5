namespace Wuvi.Worlds.Restaurant;

/// <summary>A button of the cupcake machine. A tap plays its clip "Tap".</summary>
public abstract class IOMachineButton : IOTapTarget
{
    [Own] protected Animator? _buttonAnimator;

    /// <summary>The machine to which the button belongs.</summary>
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
