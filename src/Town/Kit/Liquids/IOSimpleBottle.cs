using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Liquids;

/// <summary>A carton or flask that shows no level: at a mouth it leans and is drunk from, and never runs dry.</summary>
public class IOSimpleBottle : IOSimple
{
    /// <summary>The layer that leans, with all that hangs under it; left out, the first one.</summary>
    [Own, SetByCode] public SpriteRenderer renderer = null!;

    /// <summary>Heard while somebody drinks from it.</summary>
    [SoundKey] public string? drinkSound;

    /// <summary>How far it leans, in degrees against the clock.</summary>
    public float targetRotation;

    double nextSound;

    public override void Init()
    {
        base.Init();
        renderer ??= _renderer!;
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (hoverInteractor.Value is not IMouth && renderer.Node.Flourish.Turn != 0) renderer.Node.LeanTowards(0, 8);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHoverEnter(interactor);
        if (!mouth.OpenMouth(this)) return false;
        Get<Animator>()?.PlayIfItHas("anim1");
        return true;
    }

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHover(interactor);
        if (!mouth.OpenMouth(this)) return false;
        renderer.Node.LeanTowards(targetRotation, 3);
        if (Stage.Time < nextSound) return true;
        iSystem.Audio.PlayOneShot(drinkSound);
        nextSound = Stage.Time + (iSystem.Audio.GetAudioClip(drinkSound)?.Seconds ?? 0);
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        Get<Animator>()?.PlayIfItHas("anim0");
        base.OnHoverExit(interactor);
    }
}
