namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>
/// A mallet. Swung over a full <see cref="PiggyBank_MF"/>, it breaks that open. Its clips are "anim0", at rest, and "anim1", swinging.
/// </summary>
public sealed class Hammer_MF : IOSimple
{
    [Own] Animator thisAnim = null!;
    bool hasAsked;

    public bool IsStriking { get; private set; }

    public override bool IsAtWork => IsStriking;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.COINSLOT);
        thisAnim = Get<Animator>()!;
    }

    public override bool OnHoverEnter(IEntity interactor) => interactor is PiggyBank_MF pig ? Strike(pig) : base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) => interactor is PiggyBank_MF pig ? Strike(pig) : base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor is PiggyBank_MF)
        {
            thisAnim.Play("anim0");
            IsStriking = hasAsked = false;
        }
        base.OnHoverExit(interactor);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } player) check.Mistake("clips", "it needs \"anim0\" and \"anim1\"");
        else check.NeedsClip("clips", player, "anim1");
    }

    /// <summary>It may stand right beside the pig: whoever only picks it up, or takes it away, breaks nothing.</summary>
    bool IsSwungAt(PiggyBank_MF pig) =>
        pig.IsOverlapPoint(InteracteeCollider.Bounds.Centre) || (HeldAt is { } finger && pig.IsOverlapPoint(finger));

    bool Strike(PiggyBank_MF pig)
    {
        if (!IsSwungAt(pig)) return true;
        if (!pig.full)
        {
            if (!hasAsked) pig.AskForMore();
            hasAsked = true;
            return true;
        }
        IsStriking = true;
        thisAnim.Play("anim1");
        pig.Break();
        return true;
    }
}
