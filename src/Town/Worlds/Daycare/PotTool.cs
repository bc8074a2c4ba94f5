namespace Wuvi.Worlds.Daycare;

/// <summary>
/// What is held over a flowerpot, and works there for as long as it is. Its clips are "anim1" at work and "anim0" at rest.
/// </summary>
public abstract class PotTool : IOSimple
{
    /// <summary>On its way to one pot it passes over others.</summary>
    const float SecondsOfPassing = 0.25f;

    /// <summary>With so much of a pot behind it, it still stands beside that.</summary>
    const float MostHidden = 0.4f;

    /// <summary>
    /// How far it reaches while it is carried: down past a tall plant, also when the finger is on its flower. Left out, as far as it can be
    /// touched.
    /// </summary>
    public Shape? reach;

    double overPotSince;
    bool isWorking, hasWorked;

    protected override Shape? CarriedReach => reach;

    protected abstract int Kind { get; }

    public override void Init()
    {
        base.Init();
        id = Kind;
        onReleaseFilter.AddInteractors(ID.PLANTS_POT, ID.PLANT_SEED, ID.WATER_SPRINKLER);
    }

    public override void OnSelected()
    {
        hasWorked = false;
        base.OnSelected();
    }

    /// <summary>Let go over a pot it comes down before that, and hides none.</summary>
    protected internal override Landing? OwnPlace
    {
        get
        {
            if (!IsCarried) return null;
            // A hand or a basket before the pots may have it.
            var before = GetCastedInteractors().FirstOrDefault(entity => entity is IOPot pot ? Hides(pot) : entity.SeemsToTake(this));
            var met = before ?? hoverInteractor.Value;
            return met is IOPot pot ? new("comes down before", Fate.TurnedAway, pot, () => ComeDownBefore(pot)) : null;
        }
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOPot pot) return base.OnHoverEnter(interactor);
        overPotSince = Stage.Time;
        return IsOverlapAABB(pot) && WorksOn(pot);
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IOPot pot) return base.OnHover(interactor);
        if (isWorking) GoOn(pot);
        else if (Stage.Time > overPotSince + SecondsOfPassing)
        {
            isWorking = hasWorked = true;
            Get<Animator>()!.Restart("anim1");
            Begin(pot);
        }
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        if (!isWorking) return;
        isWorking = false;
        Get<Animator>()!.Play("anim0");
        End();
    }

    void ComeDownBefore(IOPot pot)
    {
        if (!hasWorked && !WorksOn(pot)) pot.ShowRefusal();
        pot.LetFallBefore(this);
    }

    bool Hides(IOPot pot) => Math.Min(Right, pot.Right) - Math.Max(Left, pot.Left) > MostHidden * pot.Width;

    protected abstract bool WorksOn(IOPot pot);

    protected abstract void Begin(IOPot pot);

    protected virtual void GoOn(IOPot pot) { }

    protected virtual void End() { }
}
