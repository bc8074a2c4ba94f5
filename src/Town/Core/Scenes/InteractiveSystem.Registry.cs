using Wuvi.Palette;

namespace Wuvi.Core.Scenes;

// Who is in play. Entities enter and leave by themselves, as their nodes are shown and hidden.
public partial class InteractiveSystem
{
    readonly HashSet<int> initializedEntities = [];
    [Own] readonly Dictionary<int, IEntity> iEntities = [];
    [Own] readonly Dictionary<int, IObject> touchColliders = [];
    [Own] readonly Roster<IObject> iObjects = new();

    /// <summary>What comes with what somebody holds. It hears of the ready room only when it is as it was saved.</summary>
    readonly Links<IEntity> latecomers = new();

    bool isMakingHeld;

    public Ledger Ledger { get; } = new();

    /// <summary>All that is seen in it, only while something is asked that moves nothing.</summary>
    internal Lazy<Scenery>? KeptScenery { get; set; }

    /// <summary>The registered objects, in the order of their ticks.</summary>
    public List<IObject> Objects => iObjects.ToList();

    /// <summary>Everything that can be carried, also behind shut doors, but not in the drawer.</summary>
    public List<IObject> Things => Node.GetAllBelow<IObject>(includeInactive: true)
        .FindAll(thing => thing is { PrefabGuid: not "", IsLoose: true, Node.ActiveSelf: true }
            && thing.Node.GetAbove<CharacterPalette>() == null);

    public void RegisterIEntity(IEntity entity)
    {
        if (iEntities.ContainsKey(entity.GetInstanceID())) return;
        InitIEntity(entity);
        iEntities[entity.GetInstanceID()] = entity;
        Log.Guard(entity, static entity => entity.OnRegistered());
        if (isMakingHeld) latecomers.Add(entity);
        else if (IsReady) entity.TellOfReadyRoom();
    }

    /// <summary>The scene builder calls it when everything has its place again.</summary>
    public void Begin()
    {
        IsReady = true;
        var entities = iEntities.Values.ToList();
        Stage.InBackground(() => SavedMembers.Learn(entities.Select(entity => entity.GetType())));
        entities.ForEach(entity => entity.TellOfReadyRoom());
    }

    /// <summary>Runs the entity's <c>Init</c>, once ever, and then what the current mode asks of it.</summary>
    public bool InitIEntity(IEntity entity)
    {
        try
        {
            if (initializedEntities.Add(entity.GetInstanceID())) entity.InitAndCheckKind();
            ISystemHandler?.InitIEntity(entity);
            return true;
        }
        catch (Exception failure)
        {
            Log.ErrorOnce($"{entity.Name} could not begin: {failure}");
            return false;
        }
    }

    public void UnRegisterIEntity(IEntity entity)
    {
        if (iEntities.Remove(entity.GetInstanceID())) entity.OnUnRegistered();
    }

    public void RegisterIObject(IObject thing) => iObjects.Add(thing);

    public void UnRegisterIObject(IObject thing) => iObjects.Remove(thing);

    public virtual void RegisterTouchCollider(Collider collider, IObject owner) => touchColliders.TryAdd(collider.InstanceId, owner);

    public void UnRegisterTouchCollider(Collider collider) => touchColliders.Remove(collider.InstanceId);

    public IEntity? GetIEntityByInstanceId(int id) => iEntities.GetValueOrDefault(id) is { IsResting: false } entity ? entity : null;

    public IObject? GetTouchListener(Collider collider) =>
        touchColliders.GetValueOrDefault(collider.InstanceId) is { IsResting: false } listener ? listener : null;

    /// <summary>
    /// A copy of a template or of a live entity, registered under the scene's root. It is not released: it stays where it is put.
    /// </summary>
    public T Spawn<T>(T original, Vector3 position, float turn = 0) where T : IEntity
    {
        var copy = Copier.Instantiate(original.Node, Node, position, turn);
        Adopt(copy);
        return copy.Get<T>()!;
    }

    /// <summary>A thing that was not there before: what a machine makes. Like <see cref="Spawn"/>, and the ledger is told.</summary>
    public T Make<T>(T original, Vector3 position) where T : IEntity
    {
        var made = Spawn(original, position);
        Ledger.Made(made);
        return made;
    }

    /// <summary>Gives this system to every active entity of a tree.</summary>
    void Adopt(Node tree)
    {
        foreach (var entity in tree.GetAllBelow<IEntity>()) entity.SetISystem(this);
    }
}
