namespace Wuvi.Kit.Codes;

/// <summary>
/// The key of an <see cref="IOLocker"/>. Every key turns in every lock; the number counts only for those that open by mere touch.
/// </summary>
public class LockerKey : IOSimple
{
    /// <summary>The number of its locker.</summary>
    public int lockerkeynumber;

    /// <summary>Its picture while it sits in a lock; left out, its own.</summary>
    public Sprite? insertedKeySprite;

    /// <summary>Whether it is heard when it opens a locker by mere touch.</summary>
    public bool playUnlockSound;

    /// <summary>Heard when it opens a locker by mere touch, if "playUnlockSound" says so.</summary>
    [SoundKey] public string? unlockedSound;

    Sprite? defaultKeySprite;

    SpriteRenderer? spriteRenderer => _renderer;

    public override void Init()
    {
        base.Init();
        id = ID.LOCKERKEY;
        onReleaseFilter.AddInteractors(ID.LOCKER);
        defaultKeySprite = spriteRenderer?.sprite;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        Log.Info($"OutSide{interactor.id}");
        if (interactor is not IOLocker hovered) return base.OnHoverEnter(interactor);
        if (!hovered.lockeropened || hovered.lockernumber != lockerkeynumber) return false;
        if (playUnlockSound && hovered.CurrentState == 0) iSystem.Audio.PlayOneShot(unlockedSound);
        hovered.ChangeTo(1);
        return true;
    }

    internal void ShowInserted(bool isInserted) => spriteRenderer?.sprite = (isInserted ? insertedKeySprite : null) ?? defaultKeySprite;

    internal void Hide(bool isHidden)
    {
        spriteRenderer?.Node.Visible = !isHidden;
        ToggleAllColliders(!isHidden);
    }
}
