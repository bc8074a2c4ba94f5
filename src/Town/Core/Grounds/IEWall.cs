namespace Wuvi.Core.Grounds;

/// <summary>A thing that stays on a wall where it is let go, even above a shelf.</summary>
public interface IHangsAnywhere;

/// <summary>A thing that does not simply fall before a wall, but comes down in its own way.</summary>
public interface IBounces
{
    /// <summary>It leaves the hand with some speed. What is merely let go lands on a table below it, as all else does.</summary>
    bool IsThrown { get; }

    /// <summary>Takes that depth, and ends with its lower edge at that height, between those two ends.</summary>
    void BounceOn(float ground, float zOrder, float left, float right);
}

/// <summary>Everything above the floor: what is let go here falls onto a surface below, or to the wall's foot.</summary>
public class IEWall : IEntity
{
    /// <summary>Its size about its node; left out, that of its box.</summary>
    [Span] public float width, height;

    /// <summary>How much nearer than the wall things lie at its foot.</summary>
    public float depth = 50;

    public float FootZ => Node.Position.Z - depth;

    /// <summary>It is the wall behind the floor, and not one on a piece of furniture.</summary>
    bool IsAtFloor => Math.Abs(Bottom - OwnFloor.Top) < Collider.Slack;

    public override void Init()
    {
        id = ID.WALL;
        MainCollider.Resize(ref width, ref height);
    }

    public override bool Accepts(IObject thing) => true;

    public override float LowestFootOf(IObject thing) => Bottom;

    /// <summary>What only grazes a short wall would stand on the air beside its foot.</summary>
    public override float NearestX(IObject thing, float wished) => thing.XWithin(Left, Right, overhang: 0.5f, wished);

    protected override void Receive(IObject thing)
    {
        if (OwnFloor.IsBesideScene(thing)) OwnFloor.OnHandleInteractee(thing);
        else HandleGroundBelow(thing);
    }

    /// <summary>It falls onto a surface below, or to the wall's foot, unless it hangs on the wall.</summary>
    public virtual bool HandleGroundBelow(IObject interactee)
    {
        if (OfferToSurfacesBelow(interactee)) return true;
        if (interactee is IBounces bouncer) BounceAtFoot(bouncer, interactee);
        else if (interactee is IHangsAnywhere || (interactee.isWallMount && !IsHidden(interactee))) Hang(interactee);
        // On the floor it comes before what would hide it there.
        else if (IsAtFloor) OwnFloor.LetFall(interactee, Bottom, NearestX(interactee, interactee.Position.X));
        else ComeDownAt(interactee, Bottom);
        return true;
    }

    /// <summary>Lets a thing fall to the height <paramref name="bt"/>, not to the wall's foot, unless a surface takes it.</summary>
    public virtual bool HandleGroundBelow2(IObject interactee, float bt)
    {
        if (OfferToSurfacesBelow(interactee)) return true;
        Log.Info($"BT={bt}");
        ComeDownAt(interactee, bt);
        return true;
    }

    /// <summary>Behind something that does not hang there itself, such as a cupboard.</summary>
    bool IsHidden(IObject thing) => thing.IsCarried
        && thing.HiderAt(thing.Position.X, thing.Bottom - thing.AboveFinger, Node.Position.Z) is { } hider
        && hider.PieceOf() is not { isWallMount: true };

    void BounceAtFoot(IBounces bouncer, IObject ball)
    {
        // Out of a short wall it would fly on, and come to rest on the air beside its foot.
        float foot = bouncer.IsThrown || !IsAtFloor ? Bottom : new FreeFloor(ball, OwnFloor).FootAt(ball.Position.X, Bottom);
        bouncer.BounceOn(foot, foot < Bottom ? OwnFloor.GetZOrder(foot) : FootZ, Math.Min(Left, ball.Left), Math.Max(Right, ball.Right));
    }

    /// <summary>
    /// At the foot of a wall on a piece of furniture, such as a tightrope, things stand side by side. With no room there they fall on.
    /// </summary>
    protected void ComeDownAt(IObject thing, float foot)
    {
        var line = Line.ByDepth(thing, foot, FootZ, iSystem.Things.FindAll(other => Math.Abs(other.Bottom - foot) < Collider.Slack));
        if (thing.IsLostAlong(this, line)) OwnFloor.LetFall(thing, OwnFloor.Top);
        else this.LetFallTo(thing, line);
    }

    /// <summary>Hangs a thing where the finger has pulled it, or lower if none would get it down again.</summary>
    void Hang(IObject thing)
    {
        thing.Position = thing.Position.SetZ(Node.Position.Z - thing.DepthOnWall());
        float lower = Math.Max(thing.AboveFinger, thing.Top - OwnFloor.CeilingFor(thing));
        // Not below the wall's foot, where it would be behind all that stands there.
        float foot = Math.Max(thing.Bottom - Math.Max(lower, 0), Math.Min(thing.Bottom, Bottom));
        HangAt(thing, foot, thing.Position.Z);
    }

    /// <summary>It glides to that height, and beside the pictures that it would hide. Furniture stays where it is put.</summary>
    protected void HangAt(IObject thing, float foot, float depth)
    {
        var pictures = iSystem.Things.FindAll(other => other.Parent == null && other.Position.Z > FootZ - Collider.Slack);
        var place = thing.PositionAfterSettingBottom(foot).SetZ(depth);
        if (thing is not IOWrapper) place.X = thing.Along(this, Line.ByDepth(thing, foot, depth, pictures), place.X);
        if (Vector3.Distance(place, thing.Position) > Collider.Slack) thing.MoveTo(place);
    }

    bool OfferToSurfacesBelow(IObject thing) =>
        SurfaceBelow(thing) is var (surface, height, place) && LetFallOnto(surface, thing, height, place);

    /// <summary>It comes down there, where a finger finds it again.</summary>
    /// <param name="place">Where on the surface; none where that has one place.</param>
    public static bool LetFallOnto(IEGroundSurface surface, IObject thing, float height, Spot? place)
    {
        if (place != null) thing.StepAsideOn(surface, place);
        if (!surface.OnHandleInteracteeFromTop(thing, new(thing.Position.X, height))) return false;
        Log.Info($"{thing.Name} handled by {surface.Name}");
        return true;
    }

    /// <summary>The first surface below a thing that would catch it, its height, and the place on it. To ask changes nothing.</summary>
    public (IEGroundSurface Surface, float Height, Spot? Place)? SurfaceBelow(IObject thing)
    {
        // What hung before a cupboard while that was shut stays there, though it may be open now.
        if (thing is IHangsAnywhere or IBounces { IsThrown: true } || (thing.isWallMount && iSystem.IsRestoring)) return null;
        foreach (var hit in Stage.Colliders.Below(thing.Position.AsVector2(), Layers.Layer_Interactable))
            if (iSystem.GetIEntityByInstanceId(hit.Collider.InstanceId) is IEGroundSurface surface and (IWater or not { id: ID.GROUND })
                && hit.Point.Y >= OwnFloor.bottomLimit && !surface.Node.IsWithin(thing.Node) && thing.onReleaseFilter.IsMatch(surface.id)
                && thing.CanMeet(surface)
                && !thing.ReachesBelow(surface.LowestFootOf(thing)) && surface.CatchesFromTop(thing)
                && thing.FindsRoomOn(surface, out var place))
                return (surface, hit.Point.Y, place);
        return null;
    }
}
