namespace Wuvi.Characters.Wearables;

/// <summary>Something worn that the child has changed, such as a hat with a sticker. Whoever wears it keeps it so.</summary>
public interface IKeepsItsLook
{
    /// <summary>How it looks now, in words of its own; none when it is as it was made.</summary>
    string? Look { get; set; }
}

/// <summary>One slot of a person. Until <see cref="Init"/> it holds only the template of what is to be worn.</summary>
public abstract class WearableHandler(CharacterBehaviour character)
{
    protected const string None = "none";

    const string LookKey = "look", CatalogueKey = "ofCatalogue";

    Link<IOSimple> held;
    string? savedLook;
    bool isOfCatalogue;

    public IOSimple? current => held;

    protected CharacterBehaviour Character => character;

    /// <summary>What is worn, as opposed to only chosen.</summary>
    protected IOSimple? Worn => current?.Parent == character ? current : null;

    /// <summary>
    /// A catalogue has made what is worn, and the next choice uses it up. Once taken off it is a thing of the town like any other. A model
    /// wears nothing else.
    /// </summary>
    public bool IsOfCatalogue
    {
        get => current != null && (isOfCatalogue || character.isEditMode);
        set => isOfCatalogue = value;
    }

    /// <summary>What is worn and must not be lost.</summary>
    public virtual IOSimple? ThingOfTown => IsOfCatalogue ? null : Worn;

    /// <summary>The GUID to save; none for what is only a part of something else, as a drip's band is, and stays with that.</summary>
    protected virtual string CurrentGuid => current is { PrefabGuid: not "" and var guid } ? guid : None;

    /// <summary>Whether it would put on this item, dropped on the person as it is now.</summary>
    public virtual bool Takes(IOSimple item) => IsItsKind(item);

    /// <summary>Chooses a template; false for one of another kind.</summary>
    public bool Choose(IOSimple? template)
    {
        if (template == null || !IsItsKind(template)) return false;
        held = template;
        return true;
    }

    public virtual void Init()
    {
        if (current is not { } template || Worn != null) return;
        held = null;
        PutOnNew(template);
    }

    /// <summary>In a creator: a new one of that template replaces what is worn. An unknown GUID empties the slot.</summary>
    protected void ApplyTemplate(string guid)
    {
        if (Worn?.PrefabGuid == guid) return;
        if (ThingOfTown is { } own) TakeOff(own);
        else if (Worn is { } old) Discard(old);
        if (AssetLoader.instance.LoadAssetByGUID<IOSimple>(guid) is not { } template || !IsItsKind(template)) return;
        PutOnNew(template);
        IsOfCatalogue = true;
    }

    /// <summary>Puts it on; what was worn before lands beside the wearer.</summary>
    /// <param name="atOnce">It has been worn all along: nothing glides, and nothing is heard.</param>
    public void Apply(IOSimple item, bool atOnce = false)
    {
        if (Worn is { } old && old != item) TakeOff(old);
        PutOn(item, atOnce);
        held = item;
    }

    /// <summary>The item that it holds has left the person, by whatever means.</summary>
    public virtual void OnRemoveExternally(IOSimple item)
    {
        (held, isOfCatalogue) = (null, false);
        item.LocalScaleLerped = Vector2.One;
    }

    /// <summary>An empty slot says so, or a hat that the child took off would be back tomorrow.</summary>
    public virtual JsonObject ToJSON()
    {
        var node = new JsonObject { ["guid"] = CurrentGuid };
        if ((Worn is IKeepsItsLook changed ? changed.Look : savedLook) is { } look) node[LookKey] = look;
        if (IsOfCatalogue) node[CatalogueKey] = true;
        return node;
    }

    public virtual void FromJSON(JsonNode? node)
    {
        savedLook = node.Text(LookKey);
        if (node.Text("guid") is not { } guid) return;
        if (guid != CurrentGuid)
        {
            if (Worn is { } old) Discard(old);
            // The store has made it for her, but she wears something else today.
            else if (current is { Node: { Stage: not null } unworn }) unworn.Destroy();
            if (!Choose(AssetLoader.instance.LoadAssetByGUID<IOSimple>(guid))) held = null;
        }
        isOfCatalogue = node.Flag(CatalogueKey);
    }

    public override string ToString() => $"{character.Name}'s {GetType().Name}";

    /// <summary>By class, for a number may stand for several kinds and a template has none yet.</summary>
    protected abstract bool IsItsKind(IOSimple item);

    protected abstract void PutOn(IOSimple item, bool atOnce);

    protected virtual void TakeOff(IOSimple old) => character.Shed(old);

    protected virtual void Discard(IOSimple old)
    {
        old.SetParent(null);
        old.Node.SetActive(false);
        old.DestroySceneObject();
    }

    /// <summary>What the store of created things has made is no template, but the thing itself.</summary>
    protected void PutOnNew(IOSimple original)
    {
        var item = original.Node.Stage == null ? character.GetISystem()!.Spawn(original, character.Position) : original;
        item.SetISystem(character.GetISystem());
        if (item is IKeepsItsLook changed && savedLook != null) changed.Look = savedLook;
        savedLook = null;
        Apply(item, atOnce: true);
    }
}

/// <summary>A slot whose item stays itself, on a joint of the rig, and can be pulled off again.</summary>
public abstract class AnchorHandler<T>(CharacterBehaviour character, string bone) : WearableHandler(character) where T : IOSimple
{
    public Node Anchor => Character.Rig[bone].Node;

    protected override bool IsItsKind(IOSimple item) => item is T;

    /// <summary>Where on the anchor it sits.</summary>
    protected virtual Vector3 PlaceOf(T item) => default;

    protected override void PutOn(IOSimple item, bool atOnce)
    {
        item.SetParent(Character, Anchor);
        item.GlideOnto(PlaceOf((T)item), atOnce);
        (item as Wearable)?.OnPutOn(Character, atOnce);
    }
}

/// <summary>A slot whose item hides inside the person while its pieces are drawn on the rig. Only another can replace it.</summary>
public abstract class CopyHandler<T>(CharacterBehaviour character, string[] bones) : WearableHandler(character) where T : Garment
{
    public override void OnRemoveExternally(IOSimple item)
    {
        base.OnRemoveExternally(item);
        foreach (string bone in bones) Character.Rig[bone].Cloth.sprite = null;
    }

    protected override bool IsItsKind(IOSimple item) => item is T;

    protected override void PutOn(IOSimple item, bool atOnce)
    {
        Dress((T)item);
        item.SetParent(Character);
        (item.LocalPosition, item.LocalScale) = (Vector3.UnitY * Character.Rig.Height, Vector2.One);
        item.Node.SetActive(false);
    }

    /// <summary>Draws its pieces on the rig.</summary>
    protected virtual void Dress(T garment) => garment.Dress(Character.Rig, bones);

    protected override void TakeOff(IOSimple old)
    {
        if (Character.isEditMode) Discard(old);
        else base.TakeOff(old);
    }
}
