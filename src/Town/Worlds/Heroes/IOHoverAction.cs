using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Heroes;

/// <summary>
/// A broken pipe. Until somebody pulls tape over it, the picture puzzle beside it cannot be touched. The clip "idle" is the leak, "anim1"
/// the repair and "anim0" the mended pipe; "hiss" answers a tap before, and "tapped" one after that.
/// </summary>
public sealed class IOHoverAction : IOSimple, IStartsAnew
{
    const float RepairSeconds = 1;

    /// <summary>The picture puzzle that cannot be touched before the repair.</summary>
    [Own] public IObject puzzle = null!;

    /// <summary>Its look while it is broken, and when it is mended.</summary>
    public Sprite? defaultSprite, fixedSprite;

    /// <summary>Plays its clips; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    [Own] SpriteRenderer? spriteRenderer;
    [Own] List<PuzzleFrame> pfm = [];
    bool isUnlocked;
    bool? followed;

    public bool isFixed { get; private set; }

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.PIPE, true);
        onReleaseFilter.AddInteractors(ID.SIMPLE);
        pfm = puzzle.Node.GetAllBelow<PuzzleFrame>(includeInactive: true);
        spriteRenderer = Get<SpriteRenderer>();
        animator ??= Get<Animator>();
        spriteRenderer?.sprite = defaultSprite ?? spriteRenderer.sprite;
    }

    /// <summary>The pieces are locked only when the room is ready, for by then they have found their places.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (followed == isUnlocked) return;
        followed = isUnlocked;
        foreach (var frame in pfm) frame.ToggleAllColliders(isUnlocked);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isFixed == isUnlocked) animator?.RestartIfItHas(isFixed ? "tapped" : "hiss");
        return true;
    }

    /// <summary>Mends it, once at each visit.</summary>
    public Steps ActivateObject()
    {
        if (pfm.Count == 0 || isFixed) yield break;
        isFixed = true;
        spriteRenderer?.sprite = fixedSprite ?? spriteRenderer.sprite;
        animator?.Play("anim1");
        yield return Wait.Seconds(RepairSeconds);
        isUnlocked = true;
        animator?.Play("anim0");
    }
}
