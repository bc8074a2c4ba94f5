using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Toys;

/// <summary>A toy's mouth: it eats any food that is held to it.</summary>
public sealed class ToyMouth : IEntity, IMouth
{
    /// <summary>What it plays while food is near, and as it eats: clips of the toy.</summary>
    public string beg = "beg", eat = "eat";

    /// <summary>Heard as it eats.</summary>
    [SoundKey] public string eatingClip = "eating";

    /// <summary>The crumbs that fall while it eats, in the food's colour.</summary>
    [Own] public Particles? crumbs;

    Animator Toy => Node.Parent!.GetAbove<Animator>()!;

    public override void Init() => id = ID.CHARACTER_MOUTH;

    public bool OpenMouth(IObject thing)
    {
        if (thing is not IFood) return false;
        Toy.Play(beg);
        return true;
    }

    public override bool Suits(IObject thing) => thing is IOSimple and IFood;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        var food = (IFood)thing;
        PlaySound(food.EatingSound ?? eatingClip);
        crumbs?.tint = food.Crumbs;
        Toy.Restart(eat);
        this.Swallow((IOSimple)thing);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Node.Parent?.GetAbove<Animator>() is not { } toy) check.Mistake(nameof(eat), "the toy that it belongs to needs \"clips\"");
        else check.NeedsClip(nameof(eat), toy, beg, eat);
    }
}
