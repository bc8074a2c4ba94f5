using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Worlds.Bakery;

/// <summary>A button of an <see cref="IOClawMachine"/>: left and right work as long as a finger is on them, down sets off a grab.</summary>
public sealed class IOClawController : IObject
{
    /// <summary>The machine that it drives.</summary>
    [Own] public IOClawMachine clawMahcine = null!;

    /// <summary>What the button does with the claw: it moves it to the left, to the right, or sends it down.</summary>
    public bool isLeftButton, isRightButton, isDownButton;

    /// <summary>The slot that must have a coin; left out, it always works.</summary>
    [Own] public IOCoinSlot? coin;

    /// <summary>Heard while the claw moves.</summary>
    public AudioObject? gamesound;

    [Own] AudioSource audioSc = null!;

    /// <summary>It moves the claw to the left.</summary>
    public bool direction { get; private set; }

    /// <summary>A finger holds it.</summary>
    public bool buttonPressed { get; private set; }

    /// <summary>What moves the claw for it. It stays set until the finger lets go, so that nothing begins anew at the edge.</summary>
    internal TimedTask? Move { get; set; }

    bool IsPaid => coin is null or { coin: not null };

    public override void Init()
    {
        (isStatic, direction) = (true, isLeftButton);
        audioSc = Node.GetOrAddComponent<AudioSource>();
    }

    public override void IUpdate()
    {
        if (buttonPressed && Move == null && IsPaid) Move = Run(MoveClaw());
        base.IUpdate();
    }

    /// <summary>Without a coin the slot shows what is missing.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        Squash(-2.5f);
        if (!IsPaid) coin!.ShowRefusal();
        else if (isDownButton) clawMahcine.GrabObject();
        else buttonPressed = true;
        return this;
    }

    /// <summary>Letting go of the button stops the claw, also when the coin has been used up meanwhile.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        buttonPressed = false;
        Move?.Stop();
        Move = null;
        return this;
    }

    public void MinigameSound() => gamesound?.PlayOn(audioSc, iSystem.Audio);

    Steps MoveClaw()
    {
        MinigameSound();
        try
        {
            yield return Wait.For(clawMahcine.MoveToEdge(direction));
        }
        finally
        {
            audioSc.Stop();
        }
    }
}
