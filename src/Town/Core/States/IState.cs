/*
 * Hooks that do nothing unless a state overrides them; StateManager calls OnInit, OnExit and
 * OnEnter.
 */
namespace Wuvi.Core.States;

/// <summary>One state, called by its node's name.</summary>
public abstract class IState : Component
{
    public virtual void OnInit(IObject? parent) { }

    /// <summary>
    /// The manager's currentState is still the old one here.
    /// </summary>
    public virtual void OnEnter(IState? prevState) { }

    public virtual void OnExit(IState? nextState) { }

    public virtual void OnReset() { }

    public virtual void OnTap() { }

    public virtual JsonNode ToJSON() => new JsonObject { ["name"] = Name };

    public virtual void FromJSON(JsonNode? node) { }
}
