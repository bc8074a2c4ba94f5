using Wuvi.Palette;

namespace Wuvi.OwnRooms;

/// <summary>Takes things out of an own room for good. It opens for what is aimed at it, and fades while the drawer is open.</summary>
public sealed class IETrash : IEntity, ITrash, INoticesHover, ILateUpdates
{
    /// <summary>The colour of its glow while something is held over it.</summary>
    public Tint onHoverColor = Tint.White;

    /// <summary>The glow around it.</summary>
    [Own] public SpriteRenderer glow = null!;

    static readonly Tint normalColor = new(0, 0, 0, 0);

    Animator Animator => Get<Animator>()!;

    public override void Init() => (id, glow.tint) = (ID.TRASH, normalColor);

    public void Show(bool shown) => Node.SetActive(shown);

    public void LateUpdate() => Node.Flourish.Alpha = 1 - (iSystem.creator.palette.Value?.Openness ?? 0);

    /// <summary>
    /// Only what the child holds. A cupboard touches it from far away, so only the finger counts, or the thing's middle, as far as that has
    /// not risen above the finger.
    /// </summary>
    public bool Wants(IObject thing) =>
        iSystem.IsCreateMode && iSystem.creator.palette.Value?.IsShowing != State.Visible
        && thing.HeldAt is { } finger
        && (IsOverlapPoint(finger) || IsOverlapPoint(thing.MainCollider.Bounds.Centre - thing.AboveFinger * Vector2.UnitY));

    public bool OnHoverInteractee(IObject thing)
    {
        if (!Wants(thing)) return false;
        glow.tint = onHoverColor;
        Animator.Play("open");
        return true;
    }

    public void OnHoverInteracteeExit()
    {
        glow.tint = normalColor;
        Animator.Play("shut");
    }

    public override bool Accepts(IObject thing) => Wants(thing);

    protected override void Receive(IObject thing)
    {
        RecycleOrDestroy(thing);
        Animator.Restart("swallow");
    }

    /// <summary>People go back into their drawer, also those who sat on it; all else is gone.</summary>
    public void RecycleOrDestroy(IObject thing)
    {
        foreach (var someone in thing.Node.GetAllBelow<PaletteObject>(includeInactive: true))
            iSystem.gameplay.palette!.content.OnCharacterDropped(someone);
        if (thing is not PaletteObject) thing.DestroySceneObject();
    }
}
