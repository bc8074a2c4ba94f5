namespace Wuvi.Kit.Gadgets;

/// <summary>A wrapping that opens once: it is used up, and what was in it stands in its place.</summary>
public abstract class IOWrapping : IOSimple
{
    public bool IsOpened { get; private set; }

    /// <summary>Once opened it lives on in what was in it: a file with both would give the child a second one.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => IsOpened ? null : base.ToJSON(node);

    /// <summary>It stays as a picture for so many seconds. What was in a thing from a machine comes back no more than that does.</summary>
    protected IObject? Unwrap(Template? content, float seconds)
    {
        IsOpened = true;
        iSystem.Ledger.UsedUp(this);
        MakeRoom();
        this.Invoke(DestroySceneObject, seconds);
        if (content == null) return null;

        var thing = iSystem.Make(content.Get<IObject>()!, Position + 3 * Vector3.UnitZ);
        if (!respawnable) (thing as IOSimple)?.MarkAsMade();
        // Foot on foot: a hair above the table, it would miss it.
        thing.Position = thing.StartPosition = thing.PositionAfterSettingBottom(Bottom);
        thing.OnReleased();
        thing.Squash(-3);
        return thing;
    }

    /// <summary>Leaves its seat to what was in it, and is only a picture in front of that from now on.</summary>
    void MakeRoom()
    {
        moveTask?.Stop();
        SetParent(null);
        ToggleAllColliders(false);
        Node.Position = Position.SetZ(InteractiveSystem.DRAG_Z_ORDER);
    }
}
