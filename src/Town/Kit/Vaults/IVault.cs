using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>
/// A safe or locker that a game on a panel opens, with the clips "anim0" (shut) and "anim1" (open). Whoever is clever enough finds
/// it shut again at the next visit, with all that lies in it.
/// </summary>
public abstract class IVault : IOTapTarget, IShuts, IPuzzleLock, IStartsAnew
{
    const float SecondsUntilSlotsFollow = 1, SecondsToLookAside = 0.4f;

    /// <summary>The compartments: nothing can be put on these or taken from them while the door is shut.</summary>
    [Own] public List<Node> slots = [];

    /// <summary>Where the open door is tapped; left out, where the shut one is.</summary>
    public Shape? openCollid;

    /// <summary>The door's; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    bool? followed;

    bool IShuts.IsShut => !StandsOpen;

    protected abstract bool StandsOpen { get; }

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
        foreach (var slot in slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
    }

    /// <summary>The touch area follows the door at once, the compartments when its clip has got that far.</summary>
    public override void IUpdate()
    {
        if (StandsOpen != followed) Follow(StandsOpen);
        base.IUpdate();
    }

    void IPuzzleLock.Solve()
    {
        if (!StandsOpen) GameWin();
    }

    /// <summary>The game calls it when it is won.</summary>
    public abstract void GameWin();

    /// <summary>The panel on which a game lies.</summary>
    protected static GamePanel? PanelOf(IObject? game) => game?.Node.GetAbove<GamePanel>();

    /// <summary>Grows the game's panel out of this vault, whose second tap then closes it.</summary>
    protected void Show(IObject game)
    {
        if (PanelOf(game) is not { } panel) return;
        if (!panel.stillTouchable.Contains(Node)) panel.stillTouchable.Add(Node);
        if (!panel.IsMoving) panel.growsFrom = Node;
        panel.Open();
    }

    /// <summary>
    /// The game's panel comes to the middle of the view, and nobody should have to know four figures by heart: the view goes where both it
    /// and the sign with the code are seen.
    /// </summary>
    protected void LookAtCode(IEntity? sign, IObject game)
    {
        if (sign == null || PanelOf(game) is not { IsOpen: true } panel) return;
        var room = iSystem.scrollingListner;
        float from = room.camPosition.X, place = sign.MainCollider.Bounds.Centre.X;
        float nearest = (panel.Get<Collider>()!.Bounds.Size.X + sign.Width) / 2, farthest = (iSystem.cameraSize.X - sign.Width) / 2;
        float way = Math.Abs(place - from);
        if (way >= nearest && way <= farthest) return;
        float goal = place - (nearest + farthest) / 2 * Math.Sign(place - Position.X);
        Run(IObject.Tween(Stage.TickSeconds / SecondsToLookAside, progress => room.JumpTo(Easing.EaseInOutQuad(from, goal, progress))));
    }

    /// <summary>Away at once, as the door behind it begins to open. Its tasks end.</summary>
    protected static void Hide(IObject? game) => PanelOf(game)?.Content.Show(false);

    void Follow(bool isOpen)
    {
        var wait = followed == null ? Wait.Frame : Wait.Seconds(SecondsUntilSlotsFollow);
        followed = isOpen;
        MoveTouchArea(isOpen ? openCollid : null);
        LateExec(() => slots.ForEach(slot => slot.GetOrAddComponent<Compartment>().SetOpen(isOpen)), wait);
    }
}
