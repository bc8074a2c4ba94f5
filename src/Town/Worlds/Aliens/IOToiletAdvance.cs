using Wuvi.Characters;
using Wuvi.Kit.Bath;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Aliens;

/// <summary>A toilet that also flushes toys away, several at once and whoever sits on it. They come back later.</summary>
public sealed class IOToiletAdvance : IOToilet
{
    const float UntilSinking = 0.5f, SinkingSeconds = 2.5f;

    /// <summary>Where toys go down.</summary>
    [Place] public Vector3 flushPoint;

    int sinking;

    public override bool IsAtRest => base.IsAtRest && sinking == 0;

    public override void Init()
    {
        base.Init();
        id = ID.TOILET;
    }

    public override bool Suits(IObject thing) => thing is IOFlushable || base.Suits(thing);

    public override bool Accepts(IObject thing) =>
        thing is IOFlushable ? !thing.IsComingBack && (!ISChild() || IsInBowl(thing)) : base.Accepts(thing);

    /// <summary>A toy that is let go over the bowl is for that, and one before the chest of whoever sits there is for her hands.</summary>
    internal IEnumerable<IEntity> WhoGets(IObject toy) =>
        IsInBowl(toy) ? [this] : (child.Value as CharacterBehaviour)?.Hands ?? Enumerable.Empty<IEntity>();

    /// <summary>It reaches down to the water.</summary>
    bool IsInBowl(IObject toy) => IsOverlapPoint(toy.InteracteeCollider.Bounds.Centre) && toy.ReachesBelow(Node.ToWorld(flushPoint).Y);

    protected override void Receive(IObject thing)
    {
        if (thing is IOFlushable)
        {
            Flush("PlayFlush");
            Run(ResetObject(thing));
        }
        else base.Receive(thing);
    }

    /// <summary>It belongs to nobody meanwhile, so that it is saved whatever happens. Who fishes it out in time keeps it.</summary>
    Steps ResetObject(Link<IObject> flushed)
    {
        sinking++;
        try
        {
            yield return Wait.Seconds(UntilSinking);
            if (flushed.Value is not { IsSelected: false, Parent: null } thing) yield break;
            thing.MoveTo(Node.ToWorld(flushPoint));
            yield return Wait.Seconds(SinkingSeconds);
            if (flushed.Value is not { IsSelected: false, Parent: null } gone) yield break;
            this.Swallow(gone, gone.MainCollider.Bounds.Centre);
            yield return Wait.Seconds(UntilSinking);
        }
        finally
        {
            sinking--;
        }
    }
}
