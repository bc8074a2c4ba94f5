namespace Wuvi.Core.Grounds;

/// <summary>A place to stand on, such as a step: everybody ends at the same spot.</summary>
public class IECounterStandingSurface : IEGroundSurface
{
    const float StepForward = 0.8f;
    const int PlacesAside = 5, Rows = 2;

    /// <summary>Where everybody ends, to the right of the node.</summary>
    [Span] public float xPos = 0.3026193f;

    /// <summary>How many times its own size whoever stands here has.</summary>
    public float scaleFactor = 1;

    /// <summary>Plays "anim1" as soon as somebody takes that size, and "anim0" when she gets her own back; left out, nothing.</summary>
    [Own] public Animator? animator;

    /// <summary>There is room for one, who steps down beside it when the next one comes. Left out, only whoever would be hidden does.</summary>
    public bool isForOne;

    /// <summary>It is a counter for things, too, and not only for people.</summary>
    public bool takesThings;

    public override bool MakesRoom => true;

    public override void Init()
    {
        id = takesThings ? ID.GROUNDSURFACE : ID.COUNTER_SURFACE;
        OnCharacterAttached += _ =>
        {
            if (iSystem.IsReady) this.Lost().ForEach(StepDown);
        };
    }

    public override bool Suits(IObject thing) => true;

    public override bool Accepts(IObject thing) => true;

    public override float NearestX(IObject thing, float wished) => Node.ToWorld(new(xPos, 0, 0)).X;

    protected override void Receive(IObject thing)
    {
        if (isForOne) Node.HeldObjects().FindAll(other => other != thing).ForEach(StepDown);
        var before = thing.LocalScale;
        base.Receive(thing);
        if (thing.LocalScale != before) animator?.RestartIfItHas("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        var size = (child as IObject)?.LocalScale;
        base.OnChildRemoved(child);
        if (child is IObject thing && scaleFactor != 1) thing.Run(GiveBackOwnSize(thing, size!.Value));
    }

    /// <summary>
    /// Whoever is only touched keeps the size until she is carried off: a tap takes her from here, too, and puts her back.
    /// </summary>
    Steps GiveBackOwnSize(IObject thing, Vector2 size)
    {
        if (thing.IsOnlyTouched)
        {
            thing.LocalScale = size;
            yield return Wait.Until(() => !thing.IsOnlyTouched);
            if (thing.Parent == this || thing.LocalScale != size) yield break;
            thing.LocalScaleLerped = thing.OwnSize;
        }
        animator?.RestartIfItHas("anim0");
    }

    protected override void Adopt(IObject thing)
    {
        base.Adopt(thing);
        thing.LocalScale = thing.OwnSize * scaleFactor;
    }

    /// <summary>
    /// To the left if that is free, and else to where nobody who came before is covered; at last before the gaps between them.
    /// </summary>
    void StepDown(IObject thing)
    {
        var (ground, width) = (OwnFloor, thing.Width);
        // With all that she holds she stays inside the room.
        var whole = thing.Node.GetAllBelow<IObject>().Where(part => part.IsLoose).Select(part => part.MainCollider.Bounds)
            .Aggregate(thing.MainCollider.Bounds, (all, part) => all.Joined(part));
        float least = ground.leftLimit + thing.Position.X - whole.Left, most = ground.rightLimit + thing.Position.X - whole.Right;
        thing.SetParent(null);
        ground.LetFall(thing, from row in Enumerable.Range(0, Rows)
            from step in Enumerable.Range(0, PlacesAside)
            let way = ((step + row / 2f) * 1.15f + 0.5f) * width
            from x in (float[])[Left - way, Right + way]
            select new Vector2(Holding.Between(x, least, most), Bottom - StepForward * (row + 1)));
    }
}
