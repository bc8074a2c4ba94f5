using Wuvi.Kit.Food;

namespace Wuvi.Kit.Liquids;

/// <summary>A drinks machine. A tap fills the glass under its spout, or gives the ice cream that stands there its next flavour.</summary>
public class JuiceMachine : IOBigJar
{
    const float PouringSeconds = 0.5f;
    const string Stream = "waterTapAnim";

    protected const string defaultCoffeePouring = "coffee pouring sound";

    /// <summary>The stream: its clip "waterTapAnim" shows it for a while.</summary>
    [Own] public Node? juice;

    /// <summary>Where the glass or ice cream stands.</summary>
    [Own] public Derived_IEMugHolder? newSlot;

    /// <summary>Heard while it pours.</summary>
    [SoundKey] public string? coffeePouring = defaultCoffeePouring;

    [Own] protected Animator? juiceAnimator;

    public override void Init()
    {
        id = ID.BIG_JAR;
        (anim, juiceAnimator) = (Get<Animator>(), juice?.Get<Animator>());
    }

    /// <summary>With nothing under its spout it says no, and the tap goes on to what lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsPouring) return true;
        if (newSlot?.IsOccupied() != true)
        {
            newSlot?.ShowRefusal();
            return false;
        }
        if (newSlot.iObj is IOIceCreamMonster iceCream)
        {
            iceCream.SetIceCreamSprites();
            anim?.RestartIfItHas("flavour");
        }
        else if (newSlot.iObj is IOGlass) Serve();
        return true;
    }

    public override Steps SetSlotStatic(float seconds) => newSlot!.PourAfter(seconds, juice);

    public void PlayAnimationSound(string? key)
    {
        Log.Info("PlayAnimationSound");
        if (string.IsNullOrEmpty(key)) return;
        iSystem.Audio.PlayOneShot(key);
        Log.Info("PlayAnimationSound Sucess");
    }

    /// <summary>Fills the glass that stands there.</summary>
    protected virtual void Serve()
    {
        juiceAnimator?.Restart(Stream);
        PlayAnimationSound(coffeePouring);
        Pour(PouringSeconds);
    }
}
