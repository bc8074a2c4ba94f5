using Wuvi.Kit.Machines;
using Wuvi.Kit.Plants;

namespace Wuvi.Worlds.Jungle;

/// <summary>
/// Offers one thing at a tap, and the next only when that has been taken. Until then the thing is a part of it, and gone at the next visit.
/// </summary>
public abstract class OneAtATime : IOTapTarget, IStartsAnew
{
    const float Nearer = -0.1f;

    /// <summary>Plays "anim1" at work, and "anim0" when its thing has been taken; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard when it sets to work.</summary>
    [SoundKey] public string? sound;

    readonly Crop crop;
    Link<IObject> taken;

    protected OneAtATime() => crop = new(this);

    /// <summary>What waits to be taken.</summary>
    protected IObject? Waiting => crop.Pieces.FirstOrDefault();

    protected virtual bool IsBusy => Waiting != null;

    /// <summary>How far before it a thing comes down that has only been tapped.</summary>
    protected virtual float StepOut => ComingDown.BeforeMachine;

    public override void Init()
    {
        base.Init();
        id = ID.SIMPLE;
        animator ??= Get<Animator>();
    }

    /// <summary>
    /// Before it has given away what it has, it only points at that. The tap that has just taken one does not call for the next.
    /// </summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (taken.Value?.TouchCollider.Reaches(point) == true) return false;
        if (IsBusy)
        {
            Waiting?.Node.SayNo();
            return true;
        }
        animator?.Restart("anim1");
        iSystem.Audio.PlayOneShot(sound);
        Begin();
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (!crop.Release(child)) return;
        animator?.Play("anim0");
        taken = (IObject)child;
        this.HopOutIfOnlyTapped((IObject)child, StepOut);
    }

    protected abstract void Begin();

    protected IObject Offer(List<Template> templates, Node place) => crop.Hang(templates.GetRandomElement(), place, Nearer);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animator), animator ?? Get<Animator>(), "anim0", "anim1");
    }
}
