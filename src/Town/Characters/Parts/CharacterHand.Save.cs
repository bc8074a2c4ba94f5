namespace Wuvi.Characters.Parts;

// Things that come into the hand without a finger: from a saved file, or in a creator.
public sealed partial class CharacterHand
{
    bool callingFromJSON;

    /// <summary>A baby or a pet is not written here: it remembers who carries it.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node.WithChild(Child ?? hiddenChild.Value);

    public override void FromJSON(JsonNode? node)
    {
        callingFromJSON = true;
        // It is filled first and taken then, so that what is in it comes along into the hand.
        if (node.Entry("child") is { } item && iSystem.RestoreHeld(item, _ => { }) is { } thing) OnHandleInteractee(thing);
        callingFromJSON = false;
    }

    /// <summary>In a creator: a new one of that template is in the hand at once, and what it held is gone. Nobody is told.</summary>
    public void ApplySword(DraggableObjectAsset asset)
    {
        if (Child is { } old)
        {
            old.SetParent(null);
            old.DestroySceneObject();
        }
        if (AssetLoader.instance.LoadAssetByGUID<IObject>(asset.objectguid) is not { } template) return;
        var sword = iSystem.Spawn(template, Node.Position);
        sword.SetParent(this);
        child = sword;
        Grip(sword, atOnce: true);
    }

    /// <summary>An empty hand takes a new one of the thing's template.</summary>
    public void SaveData(IObject? thing)
    {
        MainCollider.Enabled = true;
        if (Child == null && AssetLoader.instance.LoadAssetByGUID<IObject>(thing?.PrefabGuid) is { } template)
            OnHandleInteractee(iSystem.Spawn(template, Node.Position));
    }
}
