namespace Wuvi.Services;

/// <summary>A component of which there is exactly one in a run. It is made when it is first asked for, and outlives every scene.</summary>
public abstract class PersistentSingletonBehaviour<T> : Component where T : PersistentSingletonBehaviour<T>, new()
{
    public static T Instance => Existing ?? Create();

    static T? Existing => Town.Current.Singles.GetValueOrDefault(typeof(T)).Value as T;

    /// <summary>Whether this is the one; a later copy is on its way out.</summary>
    protected bool IsInstance => Existing == this;

    protected override void Awake()
    {
        if (Existing != null)
        {
            Node.SetActive(false);
            Node.Destroy();
            return;
        }
        Town.Current.Singles[typeof(T)] = this;
        if (Node != Stage.Overlay && !Stage.Overlay.IsWithin(Node)) Node.SetParent(Stage.Overlay);
    }

    static T Create()
    {
        Log.Info($"Creating singleton instance of {typeof(T).Name}");
        return new Node(typeof(T).FullName!, Town.Current.Stage.Overlay).Add<T>();
    }
}
