namespace Wuvi.Worlds.Restaurant;

/// <summary>Lets a clip's event set off whatever its template names.</summary>
public sealed class AnimationTriggerer : Component
{
    /// <summary>What it sets off, such as "/lamp.UpdateState".</summary>
    public List<Call> triggerEvent = [];

    /// <summary>For clips' events.</summary>
    public void PullTheTrigger() => triggerEvent.ForEach(call => call.Invoke());
}
