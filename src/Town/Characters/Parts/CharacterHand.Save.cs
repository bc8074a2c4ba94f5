namespace Wuvi.Characters.Parts;

// Things that come into the hand without a finger: from a saved file, or in a creator.
public sealed partial class CharacterHand
{
    bool callingFromJSON;

    /// <summary>A baby or a pet is not written here: it remembers who carries it.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node.WithChild(Child ?? hiddenChild.Value);

    public override void FromJSON(JsonNode? node)
    {
        // It is filled first and taken then, so that what is in it comes along into the hand.
        if (node.Entry("child") is { } item && iSystem.RestoreHeld(item, _ => { }) is { } thing) TakeAtOnce(thing);
    }

    /// <summary>Its owner has a new body, which goes on holding what the old one's hand held or had put away.</summary>
    public void TakeOver(CharacterHand former)
    {
        if ((former.Child ?? former.hiddenChild.Value) is not { } thing) return;
        thing.SetParent(null);
        TakeAtOnce(thing);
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

    void TakeAtOnce(IObject thing)
    {
        callingFromJSON = true;
        OnHandleInteractee(thing);
        callingFromJSON = false;
    }
}
