using Wuvi.Kit.Shows;

namespace Wuvi.Kit.Tools;

/// <summary>A wall or the like that gives way for as long as a tool is held over it.</summary>
public interface IGivesWay
{
    bool IsOpen { get; }

    void playAnim();

    void StopAnim();
}

/// <summary>Something that goes off when a tool comes over it, such as a cannon or a pile of stones.</summary>
public interface IGoesOff
{
    void GoOff();
}

/// <summary>A tool that sets off whatever answers to being hovered over: feathers tickle, hammers open walls.</summary>
public sealed class IOHoverToAnimate : IOSimple
{
    /// <summary>The clip in which a hammer comes down on what lies below it. A feather has none.</summary>
    const string Pounding = "pounds";

    /// <summary>Dust, or what else flies about while something gives way.</summary>
    [Own] public Animator? dustAnimator;

    /// <summary>Whether dust flies while something gives way.</summary>
    public bool playDustAnim;

    [Own] Animator? animator;
    [Own] AudioSource? audioSource;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.HOVER_ANIM, ID.STACKOBJECT, ID.CANON, ID.PLAYANIMATION);
        (animator, audioSource) = (Get<Animator>(), Get<AudioSource>());
        audioSource?.loop = true;
        audioSource?.Stop();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        switch (interactor)
        {
            case IGivesWay wall:
                wall.playAnim();
                if (!wall.IsOpen)
                {
                    RaiseDust("anim1");
                    StartSound();
                }
                animator?.Play("anim1");
                return true;
            case IGoesOff target:
                target.GoOff();
                if (animator?.Has(Pounding) == true)
                {
                    animator.Play(Pounding);
                    StartSound();
                }
                return true;
            case IOPlayanimOnHover puppet:
                puppet.PlayAnimation();
                animator?.Play("anim1");
                StartSound();
                return true;
            default:
                return base.OnHoverEnter(interactor);
        }
    }

    /// <summary>What it has broken is gone without its leaving that.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (animator?.CurrentClip == Pounding && hoverInteractor.Value == null) Rest();
    }

    /// <summary>A puppet whose clip has ended is set off again.</summary>
    public override bool OnHover(IEntity interactor)
    {
        (interactor as IOPlayanimOnHover)?.PlayAnimation();
        return base.OnHover(interactor);
    }

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        (interactor as IOPlayanimOnHover)?.StopAnimation();
        if (interactor is IGivesWay wall)
        {
            wall.StopAnim();
            RaiseDust("anim0");
        }
        Rest();
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) Rest();
        return base.OnPointerUp(point, pointerId);
    }

    void Rest()
    {
        animator?.Play("anim0");
        audioSource?.Stop();
    }

    void StartSound()
    {
        if (audioSource is { IsPlaying: false }) audioSource.Play();
    }

    void RaiseDust(string clip)
    {
        if (playDustAnim) dustAnimator?.Play(clip);
    }
}
