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
