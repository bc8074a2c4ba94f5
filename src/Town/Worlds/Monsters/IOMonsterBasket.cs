namespace Wuvi.Worlds.Monsters;

/// <summary>A basket with a lid, which a tap opens and shuts. What is in it can be reached only while it is open.</summary>
public sealed class IOMonsterBasket : IOBasket, IShuts, IPuzzleLock, IStartsAnew
{
    /// <summary>Where it is touched while it is open, and while it is shut; left out, its touch area.</summary>
    public Shape? OpenBasketCollider, CloseBasketCollider;

    /// <summary>Heard when its lid opens, and when it shuts.</summary>
    [SoundKey] public string? basketOpenSound, basketCloseSound;

    [Own] Animator? animator;
    bool? shownFlag;

    /// <summary>The lid is open. Every visit finds it shut.</summary>
    public bool flag { get; private set; }

    bool IShuts.IsShut => !flag;

    void IPuzzleLock.Solve() => flag = true;

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>();
        slot!.GetOrAddComponent<Compartment>().Door = new(this);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (shownFlag == flag) return;
        bool isNew = shownFlag == null;
        BasketLidAnim(flag, isNew);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        flag = !flag;
        BasketLidAnim(flag);
        return true;
    }

    /// <summary>Shut it says no; but what is in it from the start gets there before its lid is seen.</summary>
    public override bool Accepts(IObject thing) => (flag || shownFlag == null) && base.Accepts(thing);

    /// <summary>What it does not take would lie hidden behind it.</summary>
    public override bool Obstructs(IObject thing) =>
        Parent == null && !IsSelected && thing is { HeldAt: not null } and not IInhabitant && !thing.ReachesBelow(Bottom)
        && thing.InteracteeCollider.Bounds.Centre.X is var x && x > Left && x < Right;

    void BasketLidAnim(bool opens, bool atOnce = false)
    {
        shownFlag = opens;
        animator?.Play(opens ? "OpenBasket" : "CloseBasket");
        if (atOnce) animator?.SkipToEnd();
        else iSystem.Audio.PlayOneShot(opens ? basketOpenSound : basketCloseSound);
        MoveTouchArea(opens ? OpenBasketCollider : CloseBasketCollider);
        slot!.Get<Compartment>()!.SetOpen(opens);
        slot!.Visible = opens;
    }
}
