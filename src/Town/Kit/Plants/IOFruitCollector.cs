using Wuvi.Kit.Food;

namespace Wuvi.Kit.Plants;

/// <summary>A fruit picker on a long handle. Whatever it touches in a tree or on a plant comes down.</summary>
public sealed class IOFruitCollector : IOSimple
{
    static readonly int[] Plants = [ID.TREE, ID.TREE_TOP, ID.GROWABLE, ID.SEED];

    /// <summary>Plays "anim1" while it is held, and "anim0" at rest.</summary>
    [Own] public Animator? animator;

    /// <summary>How far it reaches while it is held; left out, as far as it can be touched.</summary>
    public Shape? newCollider;

    protected override Shape? CarriedReach => newCollider;

    public override void Init()
    {
        base.Init();
        id = ID.FRUIT_COLLECTOR;
        onReleaseFilter.AddInteractors(ID.EATABLE);
    }

    public override void OnSelected()
    {
        animator?.Play("anim1");
        base.OnSelected();
    }

    public override void OnReleased()
    {
        animator?.Play("anim0");
        base.OnReleased();
    }

    /// <summary>Food that lies on a table stays there.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!Hangs(interactor)) return base.OnHoverEnter(interactor);
        interactor.Parent!.LetFallBefore((IOEatable)interactor);
        return true;
    }

    /// <summary>One touch is enough, and the next one hangs beside it.</summary>
    public override bool OnHover(IEntity interactor) => interactor is not IOEatable && base.OnHover(interactor);

    static bool Hangs(IEntity entity) => entity is IOEatable { Parent: IObject plant } && Plants.Contains(plant.id);
}
