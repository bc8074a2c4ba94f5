namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>Sprays somebody with scented foam. Its clips are "anim0" at rest and "anim1" spraying.</summary>
public sealed class Perfume_MGF : IOSimple
{
    /// <summary>What comes out of it.</summary>
    [Own] public Particles foam = null!;

    /// <summary>The foam's colour.</summary>
    public Tint foamColor = Tint.White;

    /// <summary>Heard when it begins.</summary>
    [SoundKey] public string? spraySound;

    [Own] Animator? thisANim;

    public override void Init()
    {
        base.Init();
        (id, thisANim, foam.playing) = (ID.BODY_BRUSH, Get<Animator>(), false);
        onReleaseFilter.AddInteractors(ID.CHARACTER);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!OnHover(interactor)) return false;
        (foam.tint, foam.playing) = (foamColor, true);
        iSystem.Audio.PlayOneShot(spraySound);
        thisANim?.Play("anim1");
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is IObject { IsCharacter: true };

    public override void OnHoverExit(IEntity interactor)
    {
        foam.playing = false;
        thisANim?.Play("anim0");
    }
}
