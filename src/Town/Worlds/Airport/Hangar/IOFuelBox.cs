using System.Globalization;

namespace Wuvi.Worlds.Airport.Hangar;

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
