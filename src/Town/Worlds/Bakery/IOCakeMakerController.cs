using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Bakery;

/// <summary>
/// A belt that takes the cake from a shape machine past the cream stations. Two arrows move it by one station.
/// Its clips are "anim0", at rest, and "anim1" and "anim2", running to the right and to the left.
/// </summary>
public sealed class IOCakeMakerController : IOTapTarget
{
    const float MovingStep = 7 * Stage.TickSeconds, SecondsBetweenSteps = 0.05f;

    /// <summary>Shows it running; left out, its own.</summary>
    [Own] public Animator? animator;

    /// <summary>The machine whose shape is the cake. It stays that machine's until somebody takes it off the belt.</summary>
    [SetByScene] public Link<IOSelector> cakeSelector;

    /// <summary>The cream stations, from the left.</summary>
    [Own] public List<IOCreamSelector> selector = [];

    /// <summary>Where the cake stands at each station, in the same order.</summary>
    [Own] public List<Node> slotPosition = [];

    Link<IOCake> cake;
    TimedTask? moving;

    /// <summary>The station that the cake is at, or on its way to.</summary>
    public int states { get; private set; } = -1;

    public override bool IsAtRest => moving is not { IsRunning: true } && base.IsAtRest;

    public override Aim Aim => Aim.Into;

    /// <summary>A station is at work, and nothing may move.</summary>
    public bool IsDecorating => selector.Exists(station => station.isCakeMaking);

    IOCake? MachinesCake => cakeSelector.Value?.items as IOCake;

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
        id = ID.CONVEYOR_BELT;
    }

    /// <summary>The cake has come back with its machine.</summary>
    public override void OnRoomReady()
    {
        if (states < 0 || MachinesCake is not { } found || Math.Abs(found.Position.X - slotPosition[states].Position.X) > found.Width)
            return;
        cake = found;
        var seat = slotPosition[states].Position;
        found.Node.Position = found.PositionAfterSettingBottom(seat.Y).SetX(seat.X);
        StopAt(found);
    }

    /// <summary>It gives a little, as a belt does, but not while an arrow on it says no.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsDecorating) return false;
        Squash(-1.5f);
        PlaySound("light object drop impact");
        return true;
    }

    public void BtnTap(int step)
    {
        moving?.Stop();
        states = Math.Clamp(states + step, 0, slotPosition.Count - 1);
        if (Math.Abs(step) == 1) moving = Run(MoveCake(step));
    }

    public override bool Suits(IObject thing) => thing is IOCake;

    public override bool Accepts(IObject thing) => cakeSelector.Value is { items: null } && !IsDecorating;

    /// <summary>A cake that was taken off goes back to the station that it is put before.</summary>
    protected override void Receive(IObject thing)
    {
        var (back, machine) = ((IOCake)thing, cakeSelector.Value!);
        machine.Hold(back);
        back.LocalRotationLerped = 0;
        back.LocalScaleLerped = Vector2.One;
        states = slotPosition.Index().MinBy(place => Math.Abs(place.Item.Position.X - back.Position.X)).Index;
        cake = back;
        var seat = slotPosition[states].Position;
        back.MoveTo(back.PositionAfterSettingBottom(seat.Y).SetX(seat.X).SetZ(machine.slot.Position.Z));
        StopAt(back);
    }

    [Saved("state")]
    int Station
    {
        get => states;
        set => states = Math.Clamp(value, -1, slotPosition.Count - 1);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (selector.Count == 0 || selector.Count != slotPosition.Count)
            check.Mistake(nameof(slotPosition), "it needs a place for each station, and at least one");
        check.NeedsClip(nameof(animator), animator ?? Get<Animator>(), "anim0", "anim1", "anim2");
    }

    /// <summary>A new cake goes to the first station. Each short move begins afresh from where the cake is, so it arrives softly.</summary>
    Steps MoveCake(int direction)
    {
        foreach (var station in selector) station.slot = null;
        animator?.Restart(direction > 0 ? "anim1" : "anim2");
        if (MachinesCake is not { } next) yield break;
        if (direction > 0 && cake.Value != next) states = 0;
        cake = next;
        while (OnBelt() is { } moved && slotPosition[states].Position is var goal && Math.Abs(moved.Position.X - goal.X) > Collider.Slack)
        {
            moved.MoveTo(new(goal.X, goal.Y, moved.Position.Z), new(Easing.Linear, MovingStep));
            yield return Wait.Seconds(SecondsBetweenSteps);
        }
        animator?.Play("anim0");
        if (OnBelt() is { } arrived) StopAt(arrived);
    }

    IOCake? OnBelt() => cake.Value is { } moved && moved == MachinesCake ? moved : null;

    void StopAt(IOCake arrived) => selector[states].slot = arrived;

}
