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

    public override bool Suits(IObject thing) => thing is IOSimple and IFood;

    public override bool Accepts(IObject thing) => !fourLegged.inPalette;

    protected override void Receive(IObject thing)
    {
        var food = (IFood)thing;
        Nibble(food.Crumbs, food.EatingSound);
        this.Swallow((IOSimple)thing);
    }

    /// <summary>It chews for a moment, and what it chews on is as it was.</summary>
    public void Nibble(Tint crumbs, string? sound = null) => RunAnew(ref eating, Eat(crumbs, sound ?? eatingClip));

    Steps Eat(Tint crumbs, string sound)
    {
        PlaySound(sound);
        eatingAnimation.Get<Particles>()?.tint = crumbs;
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
