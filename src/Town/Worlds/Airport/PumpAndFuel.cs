using System.Globalization;
using Wuvi.Kit.Panels;
using Wuvi.Kit.Paths;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Airport;

/// <summary>Pumps up a tyre, and shows how full that is. It hangs on its hose: it needs a <see cref="LoosePart"/>.</summary>
public sealed class IOAirPump() : HoverTool(ID.AIRPUMP, ID.TIRE, ID.CHARACTER_HAND), IKeepsItsState
{
    /// <summary>The pressure, in four digits.</summary>
    [Own] public Label pressureText = null!;

    /// <summary>Its hose.</summary>
    [Own] public Rope? cord;

    /// <summary>Heard while it pumps.</summary>
    [SoundKey] public string? airFillingSound;

    protected override string? WorkSound => airFillingSound;

    public override void Init()
    {
        base.Init();
        pressureText.text = Reading(0);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        cord.KeepBehind(this);
        if (isHovering && Target is IOTire tyre && Reading(tyre.airPressure) is var reading && reading != pressureText.text)
            pressureText.text = reading;
    }

    [Saved("Text")]
    string Shown
    {
        get => pressureText.text;
        set => pressureText.text = value;
    }

    protected override bool WorksOn(IObject thing) => thing is IOTire;

    protected override Steps WorkOn(IObject thing) => ((IOTire)thing).Inflate();

    static string Reading(float pressure) =>
        string.Join(' ', ((int)MathF.Round(pressure)).ToString("0000", CultureInfo.InvariantCulture).ToCharArray());
}

/// <summary>
/// A tyre that can be pumped up, and bursts if one does not stop. Its clips "anim0" to "anim5" are flat to huge, "anim6" is burst.
/// </summary>
public sealed class IOTire : IOTapTarget
{
    const float MostPressure = 30, PressurePerState = 5;
    const int Burst = 6;
    const string PressureKey = "state", BurstKey = "burst";

    /// <summary>How many clips there are for a whole tyre.</summary>
    public int maxStates = Burst;

    /// <summary>What a second of pumping adds to its pressure; it bursts at 30.</summary>
    public float perSecond = 2;

    /// <summary>Heard as it bursts.</summary>
    [SoundKey] public string? tireBurstSound;

    [Own] Animator animator = null!;

    public float airPressure { get; private set; }

    public int states { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.TIRE;
        animator = Get<Animator>()!;
        Show();
    }

    /// <summary>A burst one stays so until there is air in it again.</summary>
    public Steps Inflate()
    {
        while (true)
        {
            airPressure += perSecond * Stage.TickSeconds;
            if (airPressure >= MostPressure)
            {
                (airPressure, states) = (0, Burst);
                PlayBurstSound();
            }
            Show();
            yield return Wait.Frame;
        }
    }

    public void PlayBurstSound() => iSystem.Audio.PlayOneShot(tireBurstSound);

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?[PressureKey] = airPressure.ToString(CultureInfo.InvariantCulture);
        if (states == Burst) node?[BurstKey] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Number(PressureKey) is not { } pressure) return;
        (airPressure, states) = (Math.Clamp(pressure, 0, MostPressure), node.Flag(BurstKey) ? Burst : 0);
        Show();
        animator.SkipToEnd();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } player) check.Mistake(nameof(maxStates), "nothing shows its states: give it \"clips\"");
        else
            for (int state = 0; state <= Burst; state++)
                if (state < maxStates || state == Burst) check.NeedsClip(nameof(maxStates), player, $"anim{state}");
    }

    void Show()
    {
        int full = Math.Min((int)(airPressure / PressurePerState), maxStates - 1);
        if (full > 0 || states != Burst) states = full;
        animator.Play($"anim{states}");
    }
}

/// <summary>Fills a plane's fuel box while it is held there.</summary>
public abstract class FuelTool(int kind, params int[] takers) : HoverTool(kind, [.. takers, ID.FUELBOX])
{
    /// <summary>Heard while the fuel runs.</summary>
    [SoundKey] public string? fuelingSound;

    protected override string? WorkSound => fuelingSound;

    protected override bool WorksOn(IObject thing) => thing is IOFuelBox;

    protected override Steps WorkOn(IObject thing)
    {
        var box = (IOFuelBox)thing;
        box.StateChange(1);
        try
        {
            while (true)
            {
                box.Fill();
                yield return Wait.Frame;
            }
        }
        finally
        {
            box.StateChange(0);
        }
    }
}

/// <summary>
/// The nozzle of the fuel post. Let go at a fuel box it stays there until that is full. It hangs on its hose: it needs a
/// <see cref="LoosePart"/>.
/// </summary>
public sealed class IOGasHandle() : FuelTool(ID.GASHANDLE, ID.CHARACTER_HAND)
{
    const float LongestPush = 0.3f;

    /// <summary>Its hose.</summary>
    [Own] public Rope? cord;

    TimedTask? plugged;

    public override void IUpdate()
    {
        base.IUpdate();
        cord.KeepBehind(this);
    }

    public override void OnSelected()
    {
        plugged?.Stop();
        base.OnSelected();
    }

    public override void OnReleased()
    {
        var box = isHovering ? Target as IOFuelBox : null;
        base.OnReleased();
        if (box is not { Level: < 1 } || Parent != null) return;
        moveTask?.Stop();
        plugged = Run(StayIn(box));
    }

    /// <summary>As if it were still held there. When the plane leaves, it lets go.</summary>
    Steps StayIn(IOFuelBox box)
    {
        var socket = box.Position.AsVector2();
        OnHoverEnter(box);
        try
        {
            while (box is { IsLive: true, Level: < 1 } && Vector2.Distance(box.Position.AsVector2(), socket) < LongestPush)
                yield return Wait.Frame;
        }
        finally
        {
            OnHoverExit(box);
        }
        Get<LoosePart>()!.GoHome();
    }
}

/// <summary>A can that tilts and drips for as long as it is carried.</summary>
public sealed class IOOilCan() : FuelTool(ID.OILCAN, IFilter.Everyday)
{
    /// <summary>The degrees by which it tilts, one a tick.</summary>
    public float rotation = 40;

    /// <summary>The drops that fall from its spout.</summary>
    [Own] public Particles liquid = null!;

    public override void IUpdate()
    {
        base.IUpdate();
        liquid.playing = IsSelected;
        if (IsSelected && LocalRotation != rotation) LocalRotation += Math.Clamp(rotation - LocalRotation, -1, 1);
    }

    public override void OnReleased()
    {
        LocalRotation = 0;
        base.OnReleased();
    }
}

/// <summary>Where a plane is fuelled. Its clip "anim1" is seen meanwhile.</summary>
public sealed class IOFuelBox : IOTapTarget
{
    const string StateKey = "state", LevelKey = "level";
    const float PerSecond = 0.2f;

    /// <summary>Rises as the plane's tank gets full.</summary>
    [Own] public SpriteRenderer gauge = null!;

    [Own] Animator animator = null!;

    public int states { get; private set; }

    /// <summary>How full the tank is, from 0 to 1.</summary>
    public float Level => gauge.fill;

    public override void Init()
    {
        base.Init();
        id = ID.FUELBOX;
        animator = Get<Animator>()!;
        gauge.fill = 0;
    }

    public void StateChange(int state)
    {
        states = state;
        animator.Play($"anim{state}");
    }

    /// <summary>One tick of fuel.</summary>
    public void Fill() => gauge.fill = Math.Min(1, gauge.fill + PerSecond * Stage.TickSeconds);

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?[StateKey] = states.ToString(CultureInfo.InvariantCulture);
        node?[LevelKey] = Level;
        return node;
    }

    /// <summary>Nobody holds a nozzle there when the child comes back.</summary>
    public override void FromJSON(JsonNode? node) => gauge.fill = Math.Clamp(node.Number(LevelKey) ?? 0, 0, 1);
}
