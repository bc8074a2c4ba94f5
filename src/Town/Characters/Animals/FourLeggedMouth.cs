using Wuvi.Characters.Parts;

namespace Wuvi.Characters.Animals;

/// <summary>Eats whatever can be eaten, whole. Pets have one too.</summary>
public sealed class FourLeggedMouth : FourLeggedPart, IMouth
{
    const float SecondsOfEating = 1;

    /// <summary>Heard while it eats.</summary>
    [SoundKey] public string eatingClip = "eating";

    /// <summary>Shown while it eats.</summary>
    [Own] public Node eatingAnimation = null!;

    TimedTask? eating;

    public override void Init()
    {
        id = ID.FOUR_LEGGED_MOUTH;
        eatingAnimation.SetActive(false);
    }

    public bool OpenMouth(IObject thing)
    {
        if (!fourLegged.inPalette) fourLegged.Beg();
        return !fourLegged.inPalette;
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not (IOSimple item and IFood food) || fourLegged.inPalette) return false;
        eating?.Stop();
        eating = Run(Eat(food));
        this.Swallow(item);
        return true;
    }

    Steps Eat(IFood food)
    {
        PlaySound(food.EatingSound ?? eatingClip);
        eatingAnimation.Get<Particles>()?.tint = food.Crumbs;
        fourLegged.animator.Restart("eat");
        eatingAnimation.SetActive(true);
        try
        {
            yield return Wait.Seconds(SecondsOfEating);
        }
        finally
        {
            eatingAnimation.SetActive(false);
        }
    }
}
