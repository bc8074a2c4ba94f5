using Wuvi.Kit.Codes;

namespace Wuvi.Worlds.Clinic;

/// <summary>The doctor's card: it opens and shuts locked rooms, faster than others are read, and hums meanwhile.</summary>
public sealed class IOCard : Card
{
    /// <summary>Heard while it is held over a lock.</summary>
    [SoundKey] public string? hoverSound;

    protected override float SecondsToRead => 0.7f;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CARDSCANEER);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!base.OnHoverEnter(interactor)) return false;
        if (isHovering) iSystem.Audio.PlayOn(Node.GetOrAddComponent<AudioSource>(), hoverSound, endlessly: false);
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        Get<AudioSource>()?.Stop();
    }
}
