namespace Wuvi.Core.States;

/// <summary>The owner of a <see cref="StateManager"/>.</summary>
public interface StateManagerDelegate
{
    /// <summary>The names of its states, each that of a node under its child "States".</summary>
    IReadOnlyList<string> GetStates();
}

/// <summary>Keeps which of its owner's states is current. Each change leaves the old one and then enters the new one.</summary>
public sealed class StateManager : Component
{
    [Own] List<IState?> IStates = [];

    [field: Own]
    public IState? currentState { get; set; }

    public IReadOnlyList<string> StateNames => Get<StateManagerDelegate>()!.GetStates();

    public void Init()
    {
        IStates = [.. StateNames.Select(name => Node.Find($"States/{name}")?.Get<IState>())];
        foreach (var state in IStates) state?.OnInit(Get<IObject>());
    }

    public IState? GetState(int index) => IStates.ElementAtOrDefault(index);

    /// <summary>A name that the owner does not list leaves no state current.</summary>
    public void SetState(string name) => SetState(StateNames.ToList().IndexOf(name));

    public void SetState(int index)
    {
        var next = GetState(index);
        if (next == currentState) return;
        currentState?.OnExit(next);
        next?.OnEnter(currentState);
        currentState = next;
    }
}
