namespace Wuvi.Services;

/// <summary>A component that is found by its class. The last one made counts, for as long as it is there.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>
{
    public static T? Instance => Town.Current.Singles.GetValueOrDefault(typeof(T)).Value as T;

    public Node Transform => Node;

    public void Invoke(Action action, float delay) => BehaviourExtensions.Invoke(this, action, delay);

    protected override void Awake() => Town.Current.Singles[typeof(T)] = this;
}
