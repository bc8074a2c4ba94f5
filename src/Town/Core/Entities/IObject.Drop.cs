using Wuvi.Kit.Food;
using Wuvi.OwnRooms;

namespace Wuvi.Core.Entities;

// Who is under a held object, and who takes it when it is let go.
public abstract partial class IObject
{
    /// <summary>Entities closer in depth than this count as side by side: of those, the nearest is asked first.</summary>
    const float SameDepth = 0.07f;

    /// <summary>From how far above its rim a bowl or a bin catches a thing.</summary>
    const float AboveRim = 0.6f;

    /// <summary>How far its middle may be beside or below a holder that it is meant for.</summary>
    const float AimingSlack = 0.25f;

    /// <summary>The kinds that a child aims at, with what the finger carries or with the finger itself.</summary>
    internal static readonly int[] Targets =
    [
        ID.CHARACTER, ID.CHARACTER_HAND, ID.CHAIR, ID.TOILET, ID.BED, ID.FOUR_LEGGED_BACKSEAT, ID.TRAMPOLINE, ID.ONHANDLEPLAYANIMATION,
        ID.FLOATING, ID.PEN_HOLDER, ID.BALL_STAND, ID.BASKET, ID.DUSTBIN, ID.HANGER, ID.PATH_FOLLOWER,
    ];

    protected Link<IEntity> hoverInteractor;

    /// <summary>While it is carried and let go: where the finger is, if it has risen above that.</summary>
    Vector2? pointedAt;

    /// <summary>While it is let go: the first that it was meant for, until somebody has taken it.</summary>
    Link<IEntity> refuser;

    /// <summary>Empty between casts.</summary>
    [Own] readonly List<Collider> colliders = [];

    /// <summary>It has returned after it was used up, and no finger has had it since: people and bins let it pass.</summary>
    public bool IsComingBack { get; protected set; }

    /// <summary>True makes the entity the one that it hovers over, which is then asked first at the release.</summary>
    public virtual bool OnHoverEnter(IEntity interactor) => interactor is IETrash trash && trash.OnHoverInteractee(this);

    /// <summary>False ends the hovering.</summary>
    public virtual bool OnHover(IEntity interactor) => interactor is not IETrash trash || trash.Wants(this);

    public virtual void OnHoverExit(IEntity interactor) => (interactor as IETrash)?.OnHoverInteracteeExit();

    public virtual bool OnHandleInteractor(IEntity interactor) => FitsOnPile(interactor) && interactor.OnHandleInteractee(this);

    /// <summary>Offers the object to what lies under it, front to back. What nobody wants goes to the main ground.</summary>
    public virtual void OnReleased()
    {
        if (!IsLoose) return;
        if (Parent is IEWater water)
        {
            water.Release(this);
            return;
        }
        var hovered = hoverInteractor.Value;
        if (hovered != null) OnHoverExit(hovered);

        if (hovered != null && OnHandleInteractor(hovered)) ReportTaker(hovered);
        else if (iSystem.IsRestoring) Settle();
        else OfferAround();
        hoverInteractor = null;
    }

    /// <summary>The registered entities whose box it touches, in the order in which they are asked.</summary>
    public IEnumerable<IEntity> GetCastedInteractors()
    {
        Stage.Colliders.Touching(InteracteeCollider, colliders);
        colliders.RemoveAll(hit => hit.Node.IsWithin(Node) || iSystem.GetIEntityByInstanceId(hit.InstanceId) == null);
        int[] cast = [.. SortColliders().Select(hit => hit.InstanceId)];
        colliders.Clear();
        // Looked up one by one, for an earlier entity's answer may take a later one out of the scene.
        return cast.Select(iSystem.GetIEntityByInstanceId).OfType<IEntity>();
    }

    /// <summary>Asked when it would merely fall, or stay on the floor: true when it has found a better place.</summary>
    protected virtual bool OfferBelow()
    {
        foreach (var entity in IsCarried ? EntitiesBelow(InteracteeCollider.Bounds.Centre.X) : [])
        {
            if (entity is IEGroundSurface and not IEMainGround) return false;
            if (entity is IOWrapper) NoteAimAt(entity);
            if (entity is IOWrapper piece && piece.TurnAway(this)) return true;
            bool isMeant = entity.id is ID.BASKET or ID.DUSTBIN or ID.PEN_HOLDER or ID.BALL_STAND && Bottom < entity.Top + AboveRim;
            if (!isMeant) continue;
            NoteAimAt(entity);
            if (!onReleaseFilter.IsMatch(entity.id) || !OnHandleInteractor(entity)) continue;
            ReportTaker(entity);
            return true;
        }
        return false;
    }

    /// <summary>What it would meet if it fell straight down at that x, the highest first.</summary>
    protected IEnumerable<IEntity> EntitiesBelow(float x) => Stage.Colliders.Below(new(x, Bottom), Layers.Layer_Interactable)
        .Select(hit => iSystem.GetIEntityByInstanceId(hit.Collider.InstanceId)).OfType<IEntity>()
        .Where(entity => !entity.Node.IsWithin(Node));

    /// <summary>Unless it finds a holder, the first that the child meant it for says no.</summary>
    protected void NoteAimAt(IEntity entity)
    {
        var (box, middle) = (entity.MainCollider.Bounds, InteracteeCollider.Bounds.Centre);
        bool isAimedAt = (middle.X > box.Left - AimingSlack && middle.X < box.Right + AimingSlack && middle.Y > box.Bottom - AimingSlack)
            || (pointedAt is { } finger && entity.IsOverlapPoint(finger));
        if (HeldAt != null && refuser.Value == null && isAimedAt && entity.SeemsToTake(this)) refuser = entity;
    }

    protected void ReportTaker(IEntity taker)
    {
        if (taker is not (IEWall or IEGroundSurface)) refuser = null;
        AnalyticsManager.Event("Interaction").With("Interactee", Name).With("Interactor", taker.Name).Send();
        Log.Info($"{Name} handled By {taker}");
        iSystem.Audio.PlayOneShot(SoundManager.Release);
    }

    /// <summary>A node takes at most two levels of a saved file. That allows some 200 plates, one on the other.</summary>
    bool FitsOnPile(IEntity holder)
    {
        return holder.Node.SelfAndAncestors().Count() + HeightOf(Node) < Json.Deepest * 0.45f;

        static int HeightOf(Node node) => 1 + node.Children.Select(HeightOf).DefaultIfEmpty().Max();
    }

    IEnumerable<Collider> SortColliders()
    {
        for (int from = 0, to; from < colliders.Count; from = to)
        {
            for (to = from + 1; to < colliders.Count && colliders[to].Node.Position.Z - colliders[to - 1].Node.Position.Z < SameDepth;)
                to++;
            foreach (var hit in colliders[from..to].OrderBy(hit => Vector3.DistanceSquared(hit.Node.Position, Position))) yield return hit;
        }
    }

    void ChooseHover()
    {
        if (hoverInteractor.Value is { } hovered)
        {
            if (IsOverlapAABB(hovered) && OnHover(hovered)) return;
            OnHoverExit(hovered);
        }
        var mouths = this is IOMouthful or IOTapEatable ? UnderFinger().Where(entity => entity is IMouth) : [];
        hoverInteractor = GetCastedInteractors().Concat(mouths)
            .FirstOrDefault(entity => onReleaseFilter.IsMatch(entity.id) && OnHoverEnter(entity));
    }

    void OfferAround()
    {
        foreach (var entity in GetCastedInteractors())
        {
            if (IsComingBack && entity.Node.GetAbove<PaletteObject>() != null) continue;
            if (entity is IEWall or IEMainGround && (OfferUnderFinger() || OfferBelow())) return;
            NoteAimAt(entity);
            if (onReleaseFilter.IsMatch(entity.id) && OnHandleInteractor(entity))
            {
                bool hasSwappedRoles = entity.Node.Parent == Node;
                if (hasSwappedRoles) continue;
                ReportTaker(entity);
            }
            else if (entity is CharacterBehaviour && OfferUnderFinger()) { }
            else if (iSystem.ComboSystem.HandleCombination(this, entity)) refuser = null;
            else if (entity.OnObstructInteractee(this)) ReportObstructor(entity);
            else if (iSystem.mergerSystem.OnMergerSystem(this, entity) != null) ReportTaker(entity);
            else continue;
            return;
        }
        iSystem.mainGround.OnHandleInteractee(this);
    }

    IEnumerable<IEntity> UnderFinger() => pointedAt is not { } point ? []
        : Stage.Colliders.At(point, Layers.Layer_Interactable).Select(hit => iSystem.GetIEntityByInstanceId(hit.InstanceId))
            .OfType<IEntity>().Where(entity => !entity.Node.IsWithin(Node));

    /// <summary>It rides above the finger, so before it merely falls, whatever the finger is on may have it.</summary>
    bool OfferUnderFinger()
    {
        foreach (var entity in UnderFinger()) NoteAimAt(entity);
        var taker = UnderFinger().FirstOrDefault(entity =>
            (Targets.Contains(entity.id) && onReleaseFilter.IsMatch(entity.id) && OnHandleInteractor(entity))
            || iSystem.ComboSystem.HandleCombination(this, entity) || iSystem.mergerSystem.OnMergerSystem(this, entity) != null);
        pointedAt = null;
        if (taker != null) ReportTaker(taker);
        return taker != null;
    }

    /// <summary>
    /// A scene that is being restored must come back as it was: what stood on the floor stays there, what has a holder stays with it,
    /// and the rest only comes down onto grounds and surfaces, never into a basket that happens to be behind it.
    /// </summary>
    void Settle()
    {
        if (Parent != null) return;
        var resting = iSystem.mainGround.Bears(this) ? [] : GetCastedInteractors().Where(entity => entity is IEGroundSurface or IEWall);
        if (!resting.Any(entity => onReleaseFilter.IsMatch(entity.id) && OnHandleInteractor(entity)))
            iSystem.mainGround.OnHandleInteractee(this);
    }

    void ReportObstructor(IEntity obstructor)
    {
        AnalyticsManager.Event("Obstruction").With("Interactee", Name).With("Obstructor", obstructor.Name).Send();
        Log.Info($"{Name} obstructed By {obstructor}");
    }
}
