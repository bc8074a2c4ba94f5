using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Farm.Yard;

/// <summary>
/// A cart that rolls off with whatever is put in it, is out of sight for a moment, and comes back from the other side with a load of wool.
/// </summary>
public sealed class IOMoveCart : IOChair, IComesHome
{
    const float SecondsToStart = 1, Near = 0.1f;

    /// <summary>The part of the way still to go that it rolls in a second.</summary>
    const float Pace = 0.5f;

    const string WoolTaken = "woolTaken";

    /// <summary>The wool, seen after a trip.</summary>
    [Own] public Node? woolObject;

    /// <summary>The cart's place, the far end of its way to the right, and where it comes from again, to the left.</summary>
    [Own] public Node startPosition = null!, endPosition = null!, teleportationPoint = null!;

    /// <summary>It rolls at least so far in a second, and does not creep to its goal.</summary>
    [Span] public float leastSpeed = 1;

    /// <summary>Heard when it starts.</summary>
    [SoundKey] public string? cartSound;

    TimedTask? trip;

    Instantiation_Limit? Wool => woolObject?.GetBelow<Instantiation_Limit>(includeInactive: true);

    public bool isCartInTransit { get; private set; }

    /// <summary>On its way it has no colliders, and would not get back a passenger whom a finger has tapped.</summary>
    public override bool KeepsTheTouched => true;

    Vector3 IComesHome.WayHome => isCartInTransit ? startPosition.Position.SetZ(Position.Z) - Position : default;

    public override void Init()
    {
        base.Init();
        id = ID.CHAIR;
        ShowWool(false);
    }

    public override bool Accepts(IObject thing) => !IsWoolOnlyTapped(thing) && base.Accepts(thing);

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        SetOff();
        // Tapped on the way, a passenger sits down again, and the pony trots on.
        if (isCartInTransit) animator?.Play("anim1");
    }

    /// <summary>Nobody who merely sat there at the last visit drives off.</summary>
    public override void PutBack(IObject thing) => base.Receive(thing);

    /// <summary>Even so, whoever sits there gets another drive.</summary>
    public override void ShowRefusal()
    {
        base.ShowRefusal();
        SetOff();
    }

    /// <summary>A tap on the load gives a bundle, and does not send it off again.</summary>
    bool IsWoolOnlyTapped(IObject thing) =>
        thing.IsOnlyTouched && Wool?.Items.Exists(item => item.Guid == thing.PrefabGuid) == true;

    /// <summary>The wool that it has brought is still there tomorrow.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (woolObject is { ActiveSelf: true }) (node ??= new JsonObject())[WoolTaken] = Wool?.copies ?? 0;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Number(WoolTaken) is { } taken) ShowWool(true, (int)taken);
    }

    void SetOff()
    {
        if (!iSystem.IsReady || trip is { IsRunning: true }) return;
        ShowWool(false);
        trip = Run(Drive());
    }

    void ShowWool(bool shown, int taken = 0)
    {
        if (woolObject == null) return;
        woolObject.Show(shown);
        if (shown) Wool?.Refill(taken);
    }

    Steps Drive()
    {
        yield return Wait.Seconds(SecondsToStart);
        ToggleAllColliders(false);
        isCartInTransit = true;
        iSystem.Audio.PlayOneShot(cartSound);
        animator?.Play("anim1");
        GoTo(startPosition);
        yield return Wait.For(RollTo(endPosition));
        ShowWool(true);
        GoTo(teleportationPoint);
        yield return Wait.For(RollTo(startPosition));
        GoTo(startPosition);
        animator?.Play("anim0");
        ToggleAllColliders(true);
        isCartInTransit = false;
    }

    Steps RollTo(Node goal)
    {
        while (goal.Position.X - Position.X is var left && left > Near)
        {
            GroundShadow.Roll(Node, Math.Min(left, Math.Max(left * Pace, leastSpeed) * Stage.TickSeconds));
            yield return Wait.Frame;
        }
    }

    void GoTo(Node place) => GroundShadow.Roll(Node, place.Position.X - Position.X);
}
