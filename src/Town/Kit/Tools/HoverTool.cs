namespace Wuvi.Kit.Tools;

/// <summary>
/// A tool that works on one thing at a time, for as long as it is held over it. How far the work has come is the thing's own business, so
/// it goes on from there the next time. The clip "anim1" is the tool at work, "anim0" at rest.
/// </summary>
public abstract class HoverTool(int kind, params int[] takers) : IOSimple
{
    /// <summary>Where it works while it is carried, such as before its nozzle; left out, where it can be touched.</summary>
    public Shape? reach;

    [Own] AudioSource voice = null!;
    [Own] Animator? animator;
    Link<IObject> target;
    TimedTask? effect;

    public bool isHovering { get; private set; }

    /// <summary>The thing that it works on, or worked on last.</summary>
    protected IObject? Target => target;

    protected override Shape? CarriedReach => reach;

    /// <summary>Heard for as long as it works.</summary>
    protected abstract string? WorkSound { get; }

    public override void Init()
    {
        base.Init();
        id = kind;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(takers);
        (voice, animator) = (Node.GetOrAddComponent<AudioSource>(), Get<Animator>());
    }

    public override void IUpdate()
    {
        if (!isHovering || Target is not { } thing) Rest();
        else if (effect == null && CanBegin)
        {
            effect = Run(WorkOn(thing));
            animator?.Play("anim1");
            StartSound(voice);
        }
        base.IUpdate();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IObject next || !WorksOn(next)) return base.OnHoverEnter(interactor);
        // From one thing straight to its neighbour.
        if (next != Target) Rest();
        target = next;
        return isHovering = true;
    }

    public override bool OnHover(IEntity interactor) =>
        isHovering ? interactor is IObject thing && WorksOn(thing) : base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        isHovering = false;
        base.OnHoverExit(interactor);
    }

    /// <summary>Whether it works on a thing: by class, for other things share the kinds.</summary>
    protected abstract bool WorksOn(IObject thing);

    /// <summary>All that it does to the thing, until it is taken away from there.</summary>
    protected abstract Steps WorkOn(IObject thing);

    /// <summary>Whether it is ready to work.</summary>
    protected virtual bool CanBegin => true;

    protected virtual void StartSound(AudioSource source)
    {
        iSystem.Audio.PlayOn(source, WorkSound, endlessly: true);
    }

    void Rest()
    {
        if (effect == null) return;
        effect.Stop();
        effect = null;
        animator?.Play("anim0");
        voice.Stop();
    }
}
