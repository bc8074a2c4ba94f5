/*
 * Sets a ready cross digging when held over it, and plays its own clip and sound until the hover
 * ends; the cross times the uncovering itself, so leaving early does not stop it.
 */
namespace Wuvi.Worlds.Beach;

/// <summary>A shovel. Held over the cross, it digs up what is there.</summary>
public sealed class Shovel : IOSimple
{
    /// <summary>The box that it never leaves.</summary>
    [Own] public Collider areaofmovement = null!;

    /// <summary>Heard while it digs.</summary>
    public AudioObject digSound = new();

    [Own] Animator anim = null!;
    [Own] AudioSource voice = null!;

    public override void Init()
    {
        base.Init();
        id = ID.SHOVEL;
        onReleaseFilter.AddInteractors(ID.CROSS);
        (anim, voice) = (Get<Animator>()!, Node.Add<AudioSource>());
    }

    public override Vector3 OnPositionUpdate(Vector3 position) => base.OnPositionUpdate(areaofmovement.Bounds.Nearest(position));

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOCross { IsReady: true } found) return false;
        // Coming back while the cross is still ready replays clip and sound, but Dig returns at
        // once because IsDug is set.
        found.Dig();
        anim.Play("anim1");
        digSound.PlayOn(voice, iSystem.Audio);
        return true;
    }

    /// <summary>
    /// Turns false about 3 seconds after Dig, when the cross clears IsReady.
    /// </summary>
    public override bool OnHover(IEntity interactor) => interactor is IOCross { IsReady: true };

    public override void OnHoverExit(IEntity interactor)
    {
        anim.Play("anim0");
        voice.Stop();
    }
}
