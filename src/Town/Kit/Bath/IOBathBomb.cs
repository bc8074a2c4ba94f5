namespace Wuvi.Kit.Bath;

/// <summary>Colours the foam of a bath until it has slowly gone back to its own colour.</summary>
public sealed class IOBathBomb : IOSimple
{
    /// <summary>What the foam turns into.</summary>
    public Tint bathbombColor = Tint.White;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.BABY_BATHTUB);
    }

    /// <summary>Over a bath it is meant for the bath, and not for the hand of whoever sits in it.</summary>
    public override bool OnHoverEnter(IEntity interactor) => interactor is IEBabyBathTub || base.OnHoverEnter(interactor);
}
