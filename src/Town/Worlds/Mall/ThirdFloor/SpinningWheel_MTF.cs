using System.Runtime.CompilerServices;
using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>
/// A wheel with toys on it. A coin sets it off, and when it has come to rest, each check point gives the toy that is under it. Four times
/// in a visit; then it is tired, and keeps the coin.
/// </summary>
public sealed class SpinningWheel_MTF : IOTapTarget
{
    const int MostSpins = 4, SlowestStart = 40, FastestStart = 50, Puffs = 9;
    const float SlowingPerSecond = 8.8f, Still = -0.1f, TooFastToSee = 9, SettlingStep = 0.06f;

    /// <summary>The wheel, which turns.</summary>
    [Own] public Node Wheel = null!;

    /// <summary>The toys on it, evenly spread and the first at the top.</summary>
    [Own] public List<Toy_MTF> toys = [];

    /// <summary>Over which place of its tray the prizes appear.</summary>
    [Own] public Node WheelPlacepos = null!;

    /// <summary>Where a coin goes in, and where it slides to.</summary>
    [Own] public Node CoinPlacePos = null!, CoinTarpos = null!;

    /// <summary>The puff of a prize.</summary>
    [Own] public Particles? poofEffect;

    /// <summary>Seen in place of the toys while nobody could make them out.</summary>
    [Own] public Node? blur;

    /// <summary>Plays "anim1" while the wheel turns, "anim0" at rest and "tired" after its last turn.</summary>
    [Own] public Animator? anim;

    /// <summary>Heard while it turns, with a prize, and when it is too tired.</summary>
    [SoundKey] public string? machiene, spawnSound, tiredSound;

    TimedTask? spin;

    /// <summary>Its speed at this moment, and that with which it began to turn, in degrees a tick.</summary>
    public float SpeedOfWheel { get; private set; }

    /// <inheritdoc cref="SpeedOfWheel"/>
    public float speedofwheel { get; private set; }

    /// <summary>How often it has turned during this visit.</summary>
    public int spinningcounter { get; private set; }

    /// <summary>The toy that was last shown to the check points.</summary>
    public int counter { get; private set; }

    /// <inheritdoc cref="counter"/>
    public int final { get; private set; }

    public override Aim Aim => Aim.At;

    public override bool IsAtRest => spin is not { IsRunning: true } && base.IsAtRest;

    public override void Init()
    {
        (id, isStatic) = (ID.COINSLOT, true);
        blur?.Show(false);
    }

    /// <summary>A tap shows that it wants a coin.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (spin is { IsRunning: true }) return false;
        anim?.RestartIfItHas(spinningcounter < MostSpins ? "wish" : "tired");
        if (spinningcounter >= MostSpins) iSystem.Audio.PlayOneShot(tiredSound);
        return true;
    }

    public override bool Suits(IObject thing) => thing is IOGameCoin;

    /// <summary>A coin that comes while it turns is not taken, and stays with the child.</summary>
    public override bool Accepts(IObject thing) => thing.IsThere() && spin is not { IsRunning: true };

    protected override void Receive(IObject thing)
    {
        this.TakeCoin(thing, CoinPlacePos, CoinTarpos);
        if (spinningcounter < MostSpins)
        {
            SpeedOfWheel = speedofwheel = Stage.Random.Next(SlowestStart, FastestStart);
            spinningcounter++;
            spin = Run(Spin());
        }
        else
        {
            anim?.RestartIfItHas("tired");
            iSystem.Audio.PlayOneShot(tiredSound);
        }
    }

    public Steps Spin()
    {
        iSystem.Audio.PlayOneShot(machiene);
        anim?.Play("anim1");
        while (SpeedOfWheel > Still)
        {
            (SpeedOfWheel, Wheel.LocalTurn) = Turned(SpeedOfWheel, Wheel.LocalTurn);
            blur?.Show(SpeedOfWheel > TooFastToSee);
            yield return Wait.Frame;
        }
        yield return Wait.For(Settle());
        foreach (var (place, toy) in toys.Index())
        {
            counter = place;
            CheckActions.Raise(toy, place, WheelPlacepos, spawnSound ?? "");
            final = place;
        }
        poofEffect?.Burst(Puffs);
        anim?.Play(spinningcounter < MostSpins ? "anim0" : "tired");
    }

    /// <summary>In mid-spin it is certain already which toy will be at the top.</summary>
    public override JsonNode ToJSON(JsonNode? node = null)
    {
        var (speed, turn) = (SpeedOfWheel, Wheel.LocalTurn);
        while (speed > Still) (speed, turn) = Turned(speed, turn);
        int atTop = toys.InRound((int)MathF.Round(turn * toys.Count / 360));
        return base.ToJSON(node).WithOwed(this, spin is { IsRunning: true } ? [atTop] : []);
    }

    public override void FromJSON(JsonNode? node) => this.GiveOwed(node, WheelPlacepos, [.. toys.Select(toy => toy.InstantiateObject)]);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (toys.Count == 0) check.Mistake(nameof(toys), "there is nothing to win: name the toys");
    }

    static (float Speed, float Turn) Turned(float speed, float turn)
    {
        speed -= SlowingPerSecond * Stage.TickSeconds;
        return (speed, turn + speed);
    }

    /// <summary>The needle slips between two pegs, so that it never points at two toys.</summary>
    Steps Settle()
    {
        float step = 360f / toys.Count, from = Wheel.LocalTurn, to = MathF.Round(from / step) * step;
        return Tween(SettlingStep, part => Wheel.LocalTurn = Easing.EaseOutBack(from, to, part));
    }
}

/// <summary>Through it a wheel shows its toys to all check points that are there.</summary>
public static class CheckActions
{
    static readonly ConditionalWeakTable<Town, Listeners> all = [];

    /// <summary>A toy, its place in the wheel's list, where prizes appear, and their sound.</summary>
    public static event Action<Toy_MTF, int, Node, string> checkAction
    {
        add => all.GetOrCreateValue(Town.Current).Heard += value;
        remove => all.GetOrCreateValue(Town.Current).Heard -= value;
    }

    internal static void Raise(Toy_MTF toy, int index, Node place, string sound) =>
        all.GetOrCreateValue(Town.Current).Heard?.Invoke(toy, index, place, sound);

    sealed class Listeners
    {
        public Action<Toy_MTF, int, Node, string>? Heard;
    }
}
