namespace Wuvi.Kit.Plants;

/// <summary>
/// A garden tool that reaches elsewhere while it is carried than it can be touched: a can is held by its handle and waters below its rose.
/// </summary>
public abstract class ReachingTool : IOSimple
{
    /// <summary>How far before a patch the tool comes down at least, and how much of it may then stand before what grows.</summary>
    const float LeastWayBefore = 0.5f, MostInTheWay = 0.8f;

    /// <summary>The lower right corner of the view, which the drawer's button covers.</summary>
    static readonly Vector2 ButtonCorner = new(1.75f, 1.7f);

    static readonly float[] Columns = [0, 1.1f, -1.1f, 2.2f, -2.2f];

    /// <summary>Where it works while it is carried; left out, where it can be touched.</summary>
    public Shape? newInteracteeCollider;

    /// <summary>All of the room. Several may be within its reach, and it works on the one nearest to its middle.</summary>
    readonly Links<IEntity> beds = new();

    protected override Shape? CarriedReach => newInteracteeCollider;

    public override void OnSelected()
    {
        beds.Clear();
        foreach (var bed in iSystem.Node.GetAllBelow<IEntity>().Where(IsBed)) beds.Add(bed);
        base.OnSelected();
    }

    /// <summary>Let go over a patch, it would hide what grows there. A hand or a basket before that may have it.</summary>
    protected internal override Landing? OwnPlace => IsCarried && GetCastedInteractors().FirstOrDefault(entity =>
        onReleaseFilter.IsMatch(entity.id) && (entity is IEGrowableField || entity.SeemsToTake(this))) is IEGrowableField patch
            ? new("comes down before", Fate.TurnedAway, patch, () => ComeDownBefore(patch)) : null;

    public override bool IsOverlapAABB(IEntity other) => Reaches(other) && !IsBesideNearerBed(other);

    public override bool CanMeet(IEntity entity) => base.CanMeet(entity) && !IsBesideNearerBed(entity);

    static bool IsBed(IEntity entity) => entity is IEGrowableField or IOHarvestField or IOPit;

    bool Reaches(IEntity other) => base.IsOverlapAABB(other);

    bool IsBesideNearerBed(IEntity entity) =>
        IsSelected && IsBed(entity) && beds.Any(other => other != entity && WayTo(other) < WayTo(entity) && Reaches(other));

    float WayTo(IEntity bed) => Math.Abs(bed.MainCollider.Bounds.Centre.X - InteracteeCollider.Bounds.Centre.X);

    void ComeDownBefore(IEGrowableField patch)
    {
        if (patch.SeemsToTake(this)) patch.ShowRefusal();
        var size = FinalBox.Size;
        float foot = patch.Bottom - Math.Max(LeastWayBefore, size.Y - MostInTheWay);
        var places = Columns.Select(column => new Vector2(Position.X + column * size.X, foot)).ToList();
        var inSight = places.FindAll(place => !IsUnderButton(place + new Vector2(size.X / 2, 0)));
        OwnFloor.LetFall(this, inSight.Count > 0 ? inSight : places);
    }

    bool IsUnderButton(Vector2 lowerRight)
    {
        var view = iSystem.Camera;
        var corner = view.Node.Position.AsVector2() + new Vector2(view.Size.X, -view.Size.Y) / 2;
        return lowerRight.X > corner.X - ButtonCorner.X && lowerRight.X < corner.X + 1 && lowerRight.Y < corner.Y + ButtonCorner.Y;
    }
}
