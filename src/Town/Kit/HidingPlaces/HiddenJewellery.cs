namespace Wuvi.Kit.HidingPlaces;

/// <summary>
/// A drawer or panel out of which a stand for jewellery rises at a tap; the next tap lowers it again. While it is down, nothing on it can
/// be reached. Each visit finds it down.
/// </summary>
public sealed class HiddenJewellery : IOTapTarget, IShuts, IStartsAnew
{
    /// <summary>How eagerly the stand moves, and when it is there.</summary>
    const float Speed = 5, NearEnough = 0.03f;

    const float SecondsToFollow = 1, SecondsToShut = 1.5f;

    /// <summary>The parts that move, with all that is on them.</summary>
    [Own] public List<Node> slots = [];

    /// <summary>Where each is while the stand is down, and while it is up.</summary>
    [Own] public List<Node> startposition = [], endposition = [];

    /// <summary>The parts show only inside this until they are up.</summary>
    [Own] public SpriteMask mask = null!;

    /// <summary>Further clips: "anim1" as it rises, "anim0" when it has gone down.</summary>
    [Own] public List<Animator> animator = [];

    /// <summary>Where it can be touched while the stand is up.</summary>
    public Shape openCollid = null!;

    /// <summary>Heard as the stand goes down, and as it rises.</summary>
    [SoundKey] public string? upBtnSound, downBtnSound;

    [Own] MaskedParts masked = null!;
    TimedTask? moving, following;

    public bool isUp { get; private set; }

    bool IShuts.IsShut => !isUp;

    public override void Init()
    {
        base.Init();
        masked = new(mask, IsOnStand);
        foreach (var slot in slots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        Get<Animator>()?.Play("anim0");
        foreach (var extra in animator) extra.Play("anim0");
        foreach (var (slot, start) in slots.Zip(startposition)) slot.Position = start.Position.SetZ(slot.Position.Z);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Toggle();
        return true;
    }

    /// <summary>What a tap does, for cranks and cords on it.</summary>
    public void Toggle()
    {
        isUp = !isUp;
        Get<Animator>()?.Play(isUp ? "anim1" : "anim0");
        iSystem.Audio.PlayOneShot(isUp ? downBtnSound : upBtnSound);
        MoveTouchArea(isUp ? openCollid : null);
        RunAnew(ref moving, isUp ? Rise() : Sink());
        following?.Stop();
        following = Run(Follow());
    }

    /// <summary>What lies on the stand has come in by now.</summary>
    public override void OnRoomReady()
    {
        Cover();
        SetOpen();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        masked.Update();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (slots.Count < 2 || startposition.Count != slots.Count || endposition.Count != slots.Count)
            check.Mistake(nameof(slots), "it needs two parts at least, and a place below and above for each");
    }

    Steps Rise()
    {
        foreach (var extra in animator) extra.Restart("anim1");
        yield return Wait.For(Move(endposition));
        masked.UncoverAll();
    }

    Steps Sink()
    {
        Cover();
        LateExec(() =>
        {
            if (isUp) return;
            foreach (var extra in animator) extra.Play("anim0");
        }, Wait.Seconds(SecondsToShut));
        yield return Wait.For(Move(startposition));
    }

    Steps Move(List<Node> goals)
    {
        while (Math.Abs(slots[1].Position.Y - goals[1].Position.Y) > NearEnough)
        {
            foreach (var (place, slot) in slots.Index()) slot.StepTowards(goals[place].Position.AsVector2(), Speed);
            yield return Wait.Frame;
        }
        foreach (var (slot, goal) in slots.Zip(goals)) slot.Position = goal.Position.SetZ(slot.Position.Z);
    }

    /// <summary>Fingers reach what is on the stand a moment after it has risen, and no longer a moment after it has gone.</summary>
    Steps Follow()
    {
        yield return Wait.Seconds(SecondsToFollow);
        SetOpen();
        if (!isUp) Cover();
    }

    bool IsOnStand(Node part)
    {
        foreach (var slot in slots)
            if (part.IsWithin(slot)) return true;
        return false;
    }

    void SetOpen()
    {
        foreach (var slot in slots) slot.Get<Compartment>()!.SetOpen(isUp);
    }

    void Cover()
    {
        foreach (var slot in slots) masked.Cover(slot);
    }
}
