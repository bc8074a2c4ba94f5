namespace Wuvi.Worlds.Monsters.Den;

/// <summary>
/// A window whose panel slides away at a tap and back at the next, also from half way. What is behind it can be touched a moment after the
/// panel has come to rest. Whoever comes in finds it shut.
/// </summary>
public sealed class IOWindowLerp : IOTapTarget, IShuts, IStartsAnew
{
    const float PartInASecond = 0.5f, Rest = 1, UntilSlotsFollow = 1;

    /// <summary>Where the panel's pivot is while the window is shut, and while it is open.</summary>
    [Place] public Vector2 from, to;

    /// <summary>The panel that slides away.</summary>
    [Own] public Node window = null!;

    /// <summary>Plays "anim1" while the panel slides, and "anim0" when it has come to rest.</summary>
    [Own] public Animator? anim;

    /// <summary>The compartments behind it.</summary>
    [Own] public List<Node> Slots = [];

    /// <summary>Heard when it opens and when it shuts.</summary>
    [SoundKey] public string? slideup_sound, slidedown_sound;

    TimedTask? sliding;
    bool isShowing, areSlotsOpen;

    bool IShuts.IsShut => !areSlotsOpen;

    public override bool IsAtRest => base.IsAtRest && sliding is not { IsRunning: true };

    public override void Init()
    {
        (id, isStatic) = (ID.EMPTY, true);
        foreach (var slot in Slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        LateExec(() => SetSlots(areSlotsOpen));
    }

    /// <summary>Nothing gets through the panel.</summary>
    public override bool SeemsToTake(IObject thing) => !areSlotsOpen && this.IsOfferedFromAbove(thing);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        isShowing = !isShowing;
        Log.Info($"isShowing pressed {isShowing}");
        sliding?.Stop();
        iSystem.Audio.PlayOneShot(isShowing ? slideup_sound : slidedown_sound);
        sliding = Run(Slide(isShowing ? to : from));
        return true;
    }

    Steps Slide(Vector2 goal)
    {
        var start = window.LocalPosition;
        anim?.Play("anim1");
        yield return Wait.For(Tween(PartInASecond * Stage.TickSeconds,
            progress => window.LocalPosition = Vector3.Lerp(start, new(goal, start.Z), progress)));
        yield return Wait.Seconds(Rest);
        anim?.Play("anim0");
        bool opens = isShowing;
        LateExec(() => SetSlots(opens), Wait.Seconds(UntilSlotsFollow));
    }

    void SetSlots(bool open)
    {
        areSlotsOpen = open;
        foreach (var slot in Slots) slot.GetOrAddComponent<Compartment>().SetOpen(open);
    }
}
