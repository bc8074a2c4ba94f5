namespace Wuvi.Core.Holders;

/// <summary>
/// One piece of furniture as a whole. It saves the entities that it is made of; in play they work on their own,
/// and while a room is furnished it is dragged in one piece. Every fixed object of a scene stands in one.
/// </summary>
public class IOWrapper : IObject
{
    /// <summary>The id under which its scene places it, by which its saved form finds it again.</summary>
    public string placementId = "";

    protected readonly Links<IEntity> entities = new();
    protected bool isPlayMode;

    public override bool SavesItsParts => true;

    /// <summary>The entities that it is made of, also the parts of parts, but nothing that was put on them.</summary>
    IEnumerable<IEntity> Parts => Node.GetAllBelow<IEntity>(includeInactive: true).Where(part => part != this && IsOwn(part.Node));

    /// <summary>
    /// A lifeless wrapper around a copy of the template. The GUID passes to the wrapper, and only its loose parts can be dragged.
    /// </summary>
    public static IOWrapper Around(Template template, string placementId)
    {
        var inner = Copier.Copy(template.Root);
        inner.Get<IEntity>()?.SetGUID("");
        foreach (var part in inner.GetAllBelow<IObject>(includeInactive: true)) part.isStatic = part.AsLoosePart == null;

        var node = new Node(placementId) { Tag = inner.Tag };
        inner.Tag = "";
        inner.SetParent(node);
        if (SpriteRenderer.InkBelow(inner) is { } ink) node.Add<Collider>().shape = Shape.Box(ink);
        return node.Add(new IOWrapper { prefabGuid = template.Guid, path = template.Path, placementId = placementId, isStatic = true });
    }

    public override void Init()
    {
        onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, ID.TRASH);
        foreach (var part in Node.EntityParts()) entities.Add(part);
        // What can be carried away as a whole has a shadow of its own.
        bool isCarriedAway = Node.Children.FirstOrDefault()?.Get<IObject>()?.AsLoosePart is { HomeParent: null };
        if (Node.Tag == InteractiveSystem.SortOnInitialize && !isCarriedAway) GroundShadow.Under(Node);
    }

    public override void InitInCreateMode()
    {
        (isPlayMode, isStatic) = (false, false);
        iSystem.RegisterTouchCollider(TouchCollider, this);
        foreach (var part in Parts) InitIEntityForCreateMode(part);
    }

    public override void InitInPlayMode()
    {
        (isPlayMode, isStatic) = (true, true);
        iSystem.UnRegisterTouchCollider(TouchCollider);
        foreach (var part in entities) part.SetISystem(iSystem);
        foreach (var part in Parts) part.IsResting = false;
    }

    public override void OnRegistered()
    {
        base.OnRegistered();
        if (isPlayMode) iSystem.UnRegisterTouchCollider(TouchCollider);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isPlayMode ? null : base.OnPointerDown(point, pointerId);

    /// <summary>Looks for its place. A clock that is let go over the floor, or behind a cupboard, goes up onto the wall.</summary>
    public override void OnReleased()
    {
        bool isTooLow = isWallMount && !iSystem.IsRestoring && iSystem.creator.IsTooLow(this);
        float foot = Bottom - AboveFinger;
        base.OnReleased();
        if (isTooLow && IsLive) iSystem.creator.HangUp(this, foot);
        // What it would hide comes before it.
        else if (HeldAt != null && IsLive && !isWallMount) this.After(Wait.Until(() => !IsMoving), () => OwnFloor.BringOutFromBehind(this));
    }

    /// <summary>While a room is furnished the parts rest; only tables still take what is put on them.</summary>
    public virtual void InitIEntityForCreateMode(IEntity iEntity) =>
        iEntity.IsResting = !iEntity.Node.SelfAndAncestors().Any(node => node.Get<IEntity>() is { isTable: true });

    /// <summary>A shelf or a bed looks no different while it rests.</summary>
    public override bool SeemsToTake(IObject thing) =>
        RestsBelow(thing) && Parts.Any(part => part is IEGroundSurface or IOChair or IOContainer or IEBed);

    /// <summary>While it rests, a thing would fall behind it, out of sight. Such a thing lands in front.</summary>
    public override float CatchesUpTo(IObject thing) =>
        RestsBelow(thing) && !isWallMount ? float.PositiveInfinity : float.NegativeInfinity;

    /// <summary>The depth of the nearest of its own layers that is drawn over that area; none when none is.</summary>
    public float? FrontOver(Bounds area) =>
        SpriteRenderer.ShownBelow(Node).Where(layer => layer.Bounds.Overlaps(area) && IsOwn(layer.Node))
            .Min(layer => (float?)layer.Node.Position.Z);

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        if (base.ToJSON(node) is not { } saved) return null;
        if (placementId != "") saved["id"] = placementId;
        saved["children"] =
            new JsonArray(
                [.. entities.Select(part => part is IObject { AsLoosePart: not null } and not IKeepsItsState
                ? null : part.ToJSONSafely())]);
        return saved;
    }

    /// <summary>
    /// Parts are found by name, so that furniture may gain and lose parts; by their place in the list only when that fails.
    /// </summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("children") is not JsonArray saved) return;
        var free = entities.ToList();
        var owners = saved.Select(item => Claim(free.Find(part => part.Name == item.Text("name")))).ToList();
        foreach (var (place, item) in saved.Index())
        {
            if (item == null || (owners[place] ?? Claim(entities.ElementAtOrDefault(place))) is not { } part) continue;
            part.SetISystem(iSystem);
            Log.Guard(part, part => part.FromJSON(item));
        }

        IEntity? Claim(IEntity? part) => part != null && free.Remove(part) ? part : null;
    }

    bool RestsBelow(IObject thing) => !isPlayMode && thing is not (IOWrapper or { isWallMount: true })
        && !thing.ReachesBelow(Bottom) && Parts.All(part => part.IsResting);

    bool IsOwn(Node part) => part == Node || (part.Get<IEntity>()?.Parent == null && IsOwn(part.Parent!));
}
