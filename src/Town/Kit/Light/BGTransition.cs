namespace Wuvi.Kit.Light;

/// <summary>
/// A tap brings the night over the whole scene, the next the day. State 1 is night, and is found again; several in a scene agree.
/// </summary>
public sealed class BGTransition : IOMainSwitch
{
    /// <summary>What is left of the colours where no lamp shines.</summary>
    public Tint nightColor = new(0.44f, 0.48f, 0.74f);

    public bool lighton => CurrentState == 0;

    [field: Own]
    Nightfall Sky => field ??= Nightfall.Over(iSystem);

    public override void Init()
    {
        base.Init();
        if (!lighton) Apply(atOnce: true);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (Sky.IsNight == lighton) ChangeTo(Sky.IsNight ? 1 : 0);
    }

    /// <summary>With the last switch, such as a window that is carried out of an own room, the night goes too.</summary>
    public override void OnUnRegistered()
    {
        base.OnUnRegistered();
        if (!iSystem.Node.GetAllBelow<BGTransition>().Exists(other => other != this)) Sky.TurnToDay(atOnce: false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isHandled = base.OnTap(point, pointerId);
        if (isHandled) Apply(atOnce: false);
        return isHandled;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        Apply(atOnce: true);
    }

    void Apply(bool atOnce)
    {
        if (lighton) Sky.TurnToDay(atOnce);
        else Sky.TurnToNight(nightColor, atOnce);
    }
}
