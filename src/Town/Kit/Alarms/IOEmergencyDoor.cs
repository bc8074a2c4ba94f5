using Wuvi.Characters;

namespace Wuvi.Kit.Alarms;

/// <summary>
/// A security grill that comes down when the alarm goes off ("anim0") and else is up ("anim1"). With <see cref="secondsOpen"/> it is an
/// automatic door: shut, until a <see cref="DoorSensor"/> opens it for a while.
/// </summary>
public sealed class IOEmergencyDoor : IOTapTarget, IShuts, IStartsAnew
{
    /// <summary>An automatic door shuts again after this time; 0 is a grill.</summary>
    public float secondsOpen;

    /// <summary>What lies behind it: nothing can be put on these or taken from them while it is shut.</summary>
    [Own] public List<Node> slots = [];

    /// <summary>Heard when an automatic door opens, and when it shuts.</summary>
    [SoundKey] public string? openSound, closeSound;

    TimedTask? closing;
    bool? followed;

    [field: Own]
    public Animator anim => field ??= Get<Animator>()!;

    public bool isOpen { get; private set; }

    bool IShuts.IsShut => !isOpen;

    bool IsAutomatic => secondsOpen > 0;

    public override void Init()
    {
        base.Init();
        id = ID.EMERGENCY_DOOR;
        foreach (var slot in slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        // Nothing that stands behind a grill may lose a finger or a drop to it.
        if (!IsAutomatic) ToggleAllColliders(false);
        isOpen = !IsAutomatic;
        anim.PlayToEnd(isOpen ? "anim1" : "anim0");
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (followed == isOpen || iSystem.IsRestoring) return;
        followed = isOpen;
        foreach (var slot in slots) slot.Get<Compartment>()!.SetOpen(isOpen);
    }

    /// <summary>Goes up at the end of an alarm. An automatic door stays as it is.</summary>
    public void Open()
    {
        if (!IsAutomatic) Move(true);
    }

    public void Close()
    {
        closing?.Stop();
        if (isOpen && IsAutomatic) iSystem.Audio.PlayOneShot(closeSound);
        Move(false);
    }

    /// <summary>Somebody wants to come through.</summary>
    public void OpenForAWhile()
    {
        if (!isOpen) iSystem.Audio.PlayOneShot(openSound);
        Move(true);
        closing?.Stop();
        if (IsAutomatic) closing = Run(CloseBehindThem());
    }

    /// <summary>It opens for whoever steps before it, and not for a finger.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isOpen) return false;
        Node.Rattle();
        return true;
    }

    /// <summary>Not before whoever stands there has gone.</summary>
    Steps CloseBehindThem()
    {
        do yield return Wait.Seconds(secondsOpen);
        while (iSystem.Node.All<DoorSensor>().Any(sensor => sensor.door.Value == this && sensor.IsStoodOn));
        Close();
    }

    void Move(bool opens)
    {
        isOpen = opens;
        anim.Play(opens ? "anim1" : "anim0");
    }
}

/// <summary>A warning lamp: "anim1" while the alarm is on, else "anim0".</summary>
public sealed class Emergencylights : IOTapTarget, IStartsAnew
{
    [field: Own]
    public Animator anim => field ??= Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        id = ID.EMERGENCY_LIGHTS;
        anim.Play("anim0");
    }

    /// <summary>It only winks.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(2);
        PlaySound("number-click");
        return true;
    }
}

/// <summary>The mat before an automatic door: it is open for whoever stands there, unless the alarm is on.</summary>
public sealed class DoorSensor : IOTapTarget
{
    /// <summary>The door that this mat opens.</summary>
    public Link<IOEmergencyDoor> door;

    bool IsAlarmOn => iSystem.Node.First<EmergencyCore>() is { isEmergency: true };

    /// <summary>By somebody's feet, and not only by a hand that passes.</summary>
    public bool IsStoodOn
    {
        get
        {
            foreach (var person in iSystem.Node.All<CharacterBehaviour>())
                if (person is { Parent: null, IsSelected: false, IsMoving: false } && IsOverlapPoint(new(person.Position.X, person.Bottom)))
                    return true;
            return false;
        }
    }

    public override void Init() => (id, isStatic) = (ID.DOORSENSOR, true);

    /// <summary>After an alarm, and when the room is entered, somebody may stand there already.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (door.Value is not { isOpen: false } shut || iSystem.IsRestoring || IsAlarmOn || !IsStoodOn) return;
        Squash();
        shut.OpenForAWhile();
    }

    /// <summary>The floor takes them, and it only notices. But during an alarm it says no.</summary>
    public override bool SeemsToTake(IObject thing) => thing.IsCharacter && IsAlarmOn;

    /// <summary>Shows what it wants: feet. It lies before whoever stands on it, and so leaves the tap to them.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Get<Animator>()?.RestartIfItHas("hint");
        return false;
    }
}
