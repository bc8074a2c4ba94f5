namespace Wuvi.Core.Recipes;

/// <summary>Where used-up things lie, inactive and unsaved, until the scene ends.</summary>
public sealed class TrashSystem : IEntity
{
    public readonly Links<IObject> list = new();

    public override void Init() => MainCollider.Enabled = false;

    public void Dump(IObject thing)
    {
        if (thing.OnDump()) return;
        iSystem.Ledger.UsedUp(thing);
        thing.SetParent(this);
        thing.Node.SetActive(false);
        list.Add(thing);
    }
}
