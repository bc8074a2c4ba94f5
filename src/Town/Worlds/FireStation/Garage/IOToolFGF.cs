/*
 * Takes a wheel off by running the rim's RemoveWheel as a task while the tool hovers over it. The
 * hover callbacks note the rim, and IUpdate starts or ends the task accordingly. In repairing,
 * null means ready, and a task that has ended bars another start until Stop clears it.
 */
namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>The spanner. Held over a wheel for two seconds, it takes that off.</summary>
public sealed class IOToolFGF : IOSimple
{
    /// <summary>Heard while it turns.</summary>
    [SoundKey] public string? repairSound;

    [Own] Animator? animator;
    [Own] AudioSource voice = null!;
    Link<IOWheelDropFGF> rim;
    TimedTask? repairing;

    public bool isHovering { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.TOOL;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.DELETE, ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.CHARACTER_HAND, ID.BOUNDARIES, ID.BASKET,
            ID.CHAIR, ID.DUSTBIN, ID.GAP, ID.TRASH, ID.TOOLSTAND, ID.CRACK, ID.WHEEL_RIM);
        (animator, voice) = (Get<Animator>(), Node.GetOrAddComponent<AudioSource>());
    }

    /// <summary>One wheel at each hover: it must leave the rim before it takes the next one off.</summary>
    public override void IUpdate()
    {
        if (!isHovering) Stop();
        else if (repairing == null && rim.Value is { } wheel) Start(wheel);
        else if (repairing is { IsRunning: false }) Rest();
        base.IUpdate();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        // Passing straight from one rim to another may leave no update between them to call Stop,
        // and the old task would then bar the new rim.
        if (interactor is IOWheelDropFGF next && next != rim.Value)
        {
            Stop();
            rim = next;
        }
        return OnHover(interactor);
    }

    public override bool OnHover(IEntity interactor) => isHovering = interactor is IOWheelDropFGF;

    public override void OnHoverExit(IEntity interactor) => isHovering = false;

    void Start(IOWheelDropFGF wheel)
    {
        repairing = Run(wheel.RemoveWheel());
        // A removal that ends at once gets no animation or sound, but repairing stays set, so it
        // is not retried at each update.
        if (!repairing.IsRunning) return;
        animator?.Play("anim1");
        iSystem.Audio.PlayOn(voice, repairSound, endlessly: true);
    }

    void Stop()
    {
        // IUpdate calls this on each tick without a hover, so later calls must do nothing.
        if (repairing == null) return;
        repairing.Stop();
        repairing = null;
        Rest();
    }

    void Rest()
    {
        animator?.Play("anim0");
        voice.Stop();
    }
}
