using Wuvi.Kit.Bath;

namespace Wuvi.Worlds.Spa;

/// <summary>
/// A stove with hot stones, which steams. A tap puts the steam out and raises it again; what falls onto the stones feeds it, and is
/// gone with a hiss unless it is an oil or a bottle.
/// </summary>
public sealed class IOCharcoalMachine : IOTapTarget, IEmits
{
    const float Rising = 2, High = 5, RisePerTick = 0.07f, FallPerTick = 0.1f;

    /// <summary>However much is thrown onto the stones, the room can still be seen.</summary>
    const float Thickest = 24;

    /// <summary>Whenever it is moved, the steam goes out; and while it is open, none stays.</summary>
    public Link<IOCurtain> curtain;

    /// <summary>Heard when something burns away.</summary>
    [SoundKey] public string? sizzleSound;

    /// <summary>Whether oils colour the steam.</summary>
    public bool CanChangeColour = true;

    [Own] Particles particle = null!;
    float constantParticles;
    TimedTask? steaming;

    public bool SteamIsOn { get; private set; } = true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.CHARCOAL;
        particle = Node.GetBelow<Particles>()!;
        constantParticles = particle.rate;
        particle.ReserveFor(Thickest);
        curtain.Value?.OnStateChaned += State;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (SteamIsOn) State();
        else Emission();
        return true;
    }

    public override bool Suits(IObject thing) => thing is IOSimple;

    /// <summary>Only the child's hand feeds it. A gift that floats down, or what comes back to its place, lands beside it.</summary>
    public override bool Accepts(IObject thing) => thing.HeldAt != null;

    public override float LowestFootOf(IObject thing) => Bottom;

    protected override void Receive(IObject thing)
    {
        bool burns = thing is not (IOSpaBottle or IOEssentialOil) && thing.OnDump();
        if (burns) iSystem.Audio.PlayOneShot(sizzleSound);
        else SendAway(thing);
        if (thing is IOEssentialOil oil) Emission(oil.waterColor);
        else Emission();
    }

    public override bool Obstructs(IObject thing) => thing.onReleaseFilter.IsMatch(id) && !thing.ReachesBelow(Bottom);

    /// <summary>More steam, for a while.</summary>
    public void Emission() => Change(IncreaseEmissionrate(particle.rate));

    /// <summary>More steam, for a while, in that colour.</summary>
    public void Emission(Tint colour)
    {
        if (CanChangeColour) particle.tint = colour with { A = particle.tint.A };
        Emission();
    }

    /// <summary>Puts the steam out.</summary>
    public void State() => Change(StopEmissionRate(particle.rate));

    /// <summary>Calms the steam down.</summary>
    public void StopEmission() => Change(DecreaseEmissionRate(particle.rate));

    public Steps IncreaseEmissionrate(float rate)
    {
        ShowFire(true);
        yield return Wait.Frame;
        for (int ticks = Stage.TicksIn(Rising); ticks > 0; ticks--)
        {
            particle.rate = rate;
            rate = Math.Min(rate + RisePerTick, Thickest);
            yield return Wait.Frame;
        }
        yield return Wait.Seconds(High);
        yield return Wait.For(DecreaseEmissionRate(rate));
    }

    public Steps DecreaseEmissionRate(float rate)
    {
        yield return Wait.Frame;
        yield return Wait.For(Lower(rate, curtain.Value is { currentState: 1 } ? 0 : constantParticles));
        if (CanChangeColour) particle.tint = Tint.White with { A = particle.tint.A };
    }

    public Steps StopEmissionRate(float rate)
    {
        ShowFire(false);
        yield return Wait.Frame;
        yield return Wait.For(Lower(rate, 0));
    }

    [Saved("steam")]
    int Steam
    {
        get => SteamIsOn ? 1 : 0;
        set
        {
            if (value == 0) State();
            else StopEmission();
        }
    }

    /// <summary>One change at a time, from what there is now: a quick second tap turns it round.</summary>
    void Change(Steps steps) => RunAnew(ref steaming, steps);

    void ShowFire(bool isOn)
    {
        SteamIsOn = isOn;
        Get<Animator>()?.Play(isOn ? "anim1" : "anim0");
    }

    /// <summary>It ends exactly there, or a last wisp would rise for ever.</summary>
    Steps Lower(float rate, float target)
    {
        if (rate < target) yield break;
        for (; rate > target; rate -= FallPerTick)
        {
            particle.rate = rate;
            yield return Wait.Frame;
        }
        particle.rate = target;
    }
}
