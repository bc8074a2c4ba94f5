namespace Wuvi.Kit.Liquids;

/// <summary>A fixed jar with a tap and a place for a glass. A tap pours; the jar never runs dry.</summary>
public class IOBigJar : IOTapTarget, ILiquidFiller
{
    const float PouringSeconds = 0.5f;
    const string PouringClip = "JuiceAnim", PouringSound = "water or juice pouring sound";

    /// <summary>The colour of its liquid.</summary>
    public Tint liquidColor = Tint.White;

    /// <summary>The layers that have the colour of its liquid.</summary>
    [Own] public List<SpriteRenderer> liquids = [];

    /// <summary>Where the glass stands. Machines that are a kind of jar may have a holder of their own instead.</summary>
    [Own] public IEMugHolder? slots;

    [Own] protected Animator? anim;
    [Own] protected IEMugHolder? slot;

    TimedTask? pouring;

    public override bool IsAtRest => base.IsAtRest && !IsPouring;

    protected bool IsPouring => pouring is { IsRunning: true };

    public override void Init()
    {
        id = ID.BIG_JAR;
        (anim, slot) = (Get<Animator>(), slots);
        foreach (var part in liquids) part.tint = liquidColor;
    }

    /// <summary>Without a glass it says no, and the tap goes on to what lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsPouring) return true;
        if (slot?.IsOccupied() != true)
        {
            slot?.ShowRefusal();
            return false;
        }
        anim?.Restart(PouringClip);
        iSystem.Audio.PlayOneShot(PouringSound);
        Pour(PouringSeconds);
        return true;
    }

    public virtual IEntity GetEntity() => this;

    public virtual Tint GetLiquidColor() => liquidColor;

    /// <summary>Nobody gets at the glass for so long; then it fills.</summary>
    public virtual Steps SetSlotStatic(float seconds) => slot!.PourAfter(seconds);

    /// <summary>Starts those steps, of which there can be only one.</summary>
    protected void Pour(float seconds) => pouring = Run(SetSlotStatic(seconds));
}
