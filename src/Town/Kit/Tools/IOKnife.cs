using Wuvi.Kit.Food;
using Wuvi.Kit.Shows;

namespace Wuvi.Kit.Tools;

/// <summary>A knife, which cuts the food that it is held over: nobody needs to let it go.</summary>
public class IOKnife : IOSimple
{
    /// <summary>What is seen of it at rest.</summary>
    [Own] public Node knife = null!;

    /// <summary>What is seen while it chops: its clip "idle" is one chop.</summary>
    [Own] public Animator knifeAnim = null!;

    /// <summary>Heard with every chop; left out, it chops in silence.</summary>
    [SoundKey] public string? ChoppingSound;

    /// <summary>It chops one thing at a time.</summary>
    protected bool playingAnim { get; private set; }

    Link<IEntity> chopped;

    /// <summary>The clip of one chop.</summary>
    protected virtual string Chop => "idle";

    public override void Init()
    {
        base.Init();
        id = ID.KNIFE;
        onReleaseFilter.AddInteractors(ID.EATABLE, ID.CAKE, ID.HOVER_ANIM, ID.PLAYANIMATION);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        TryChop(interactor);
        (interactor as IOPlayanimOnHover)?.PlayAnimation();
        return base.OnHoverEnter(interactor) || IsCut(interactor);
    }

    public override bool OnHover(IEntity interactor)
    {
        TryChop(interactor);
        return interactor is IOEatableAdvanced ? IsCut(interactor) : base.OnHover(interactor);
    }

    /// <summary>
    /// A small child aims with the finger too, but means only what lies ready: the knife passes over much else on its way.
    /// </summary>
    protected override bool HoversByFinger(IEntity entity) => entity is IOEatableAdvanced { Parent: IEChoppingPad };

    /// <summary>Food that has nothing left to cut must not keep the knife from what lies beside it.</summary>
    bool IsCut(IEntity entity) =>
        entity is IOEatableAdvanced food ? food.Cutable || (playingAnim && food == chopped.Value) : entity.id == ID.CAKE;

    void TryChop(IEntity interactor)
    {
        if (!playingAnim && interactor is IOEatableAdvanced { Cutable: true, IsThere: true } food) Run(TryPlayAnimation(food));
    }

    /// <summary>
    /// Food that is pulled away from under the knife stays whole, and can be cut later. So does what it only passes on its way to the
    /// board.
    /// </summary>
    Steps TryPlayAnimation(Link<IOEatableAdvanced> eatableInteractor)
    {
        eatableInteractor.Value?.Cutable = false;
        chopped = eatableInteractor.Value;
        try
        {
            ShowChopping(true);
            iSystem.Audio.PlayOneShot(ChoppingSound);
            yield return Wait.Seconds(knifeAnim.Length);
        }
        finally
        {
            ShowChopping(false);
            eatableInteractor.Value?.Cutable = true;
        }
        if (eatableInteractor.Value is { } food && !(IsSelected && hoverInteractor.Value != food && food.Parent is not IEChoppingPad))
            food.ProcessCutting();
    }

    void ShowChopping(bool chops)
    {
        playingAnim = chops;
        knife.Show(!chops);
        knifeAnim.Node.Show(chops);
        if (chops) knifeAnim.Restart(Chop);
    }
}
