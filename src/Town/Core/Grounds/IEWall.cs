using Wuvi.Core.Landings;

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

    protected float FootZ => Node.Position.Z - depth;

    public override void Init()
    {
        id = ID.WALL;
        MainCollider.Resize(ref width, ref height);
    }

    public override bool Accepts(IObject thing) => true;

    public override float LowestFootOf(IObject thing) => Bottom;

    /// <summary>It stays here, or comes to the wall's foot: a release has asked the surfaces below before.</summary>
    protected override void Receive(IObject interactee)
    {
        if (OwnFloor.IsBesideScene(interactee)) OwnFloor.OnHandleInteractee(interactee);
        else if (interactee is IHangsAnywhere) Hang(interactee);
        else if (interactee is IBounces bouncer)
        {
            // Out of a short wall it would fly on, and come to rest on the air beside its foot.
            float foot = bouncer.IsThrown ? Bottom : FootInSight(interactee, interactee.Position.X);
            float zOrder = foot < Bottom ? OwnFloor.GetZOrder(foot) : FootZ;
            bouncer.BounceOn(foot, zOrder, Math.Min(Left, interactee.Left), Math.Max(Right, interactee.Right));
        }
        else HangOrFall(interactee);
    }

    public virtual bool HandleGroundBelow(IObject interactee)
    {
        if (!OfferToSurfacesBelow(interactee)) HangOrFall(interactee);
        return true;
    }

    void HangOrFall(IObject thing)
    {
        bool isLost = thing.IsCarried && thing.HiderAt(thing.Position.X, thing.Bottom, Node.Position.Z) != null;
        if (thing.isWallMount && !isLost) Hang(thing);
        // What only grazes a short wall would stand on the air beside its foot.
        else DropToFoot(thing, thing.XBesideOthers(thing.XWithin(Left, Right, overhang: 0.5f), Bottom, this));
    }

    /// <summary>Lets a thing fall to the height <paramref name="bt"/>, not to the wall's foot, unless a surface takes it.</summary>
    public virtual bool HandleGroundBelow2(IObject interactee, float bt)
    {
        if (OfferToSurfacesBelow(interactee)) return true;
        Log.Info($"BT={bt}");
        interactee.DropTo(bt, FootZ);
        return true;
    }

    void DropToFoot(IObject thing, float x)
    {
        if (FootInSight(thing, x) < Bottom) OwnFloor.LetFall(thing, Bottom, x);
        else thing.DropTo(Bottom, FootZ, x);
    }

    /// <summary>Where a thing's foot lands at the wall, or before somebody or furniture that would hide it there.</summary>
    float FootInSight(IObject thing, float x) => Math.Abs(Bottom - OwnFloor.Top) < Collider.Slack
        ? Math.Min(Bottom, OwnFloor.FootInSight(thing, x, Bottom)) : Bottom;

    /// <summary>Hangs a thing where it is, or lower, if no finger would get it down again: so high, or behind a button.</summary>
    void Hang(IObject thing)
    {
        thing.Position = thing.Position.SetZ(Node.Position.Z);
        float ceiling = OwnFloor.CeilingFor(thing);
        if (thing.Top > ceiling + Collider.Slack) thing.MoveTo(thing.PositionAfterSettingTop(ceiling));
    }

    bool OfferToSurfacesBelow(IObject thing) => SurfaceBelow(thing) is var (surface, place) && LetFallOnto(surface, thing, place);

    /// <summary>It comes down there, where a finger finds it again.</summary>
    public static bool LetFallOnto(IEGroundSurface surface, IObject thing, Vector2 place)
    {
        thing.Position = thing.Position.SetX(thing.NearestXInSight(surface));
        if (!surface.OnHandleInteracteeFromTop(thing, place)) return false;
        Log.Info($"{thing.Name} handled by {surface.Name}");
        return true;
    }

    /// <summary>The first surface below a thing that would catch it, and the place on that. To ask changes nothing.</summary>
    public (IEGroundSurface Surface, Vector2 Place)? SurfaceBelow(IObject thing)
    {
        foreach (var hit in Stage.Colliders.Below(thing.Position.AsVector2(), Layers.Layer_Interactable))
            if (iSystem.GetIEntityByInstanceId(hit.Collider.InstanceId) is IEGroundSurface surface and (IWater or not { id: ID.GROUND })
                && hit.Point.Y >= OwnFloor.bottomLimit && !surface.Node.IsWithin(thing.Node) && thing.onReleaseFilter.IsMatch(surface.id)
                && thing.CanMeet(surface)
                && !thing.ReachesBelow(surface.LowestFootOf(thing)) && surface.CatchesFromTop(thing) && !thing.IsLostOn(surface))
                return (surface, hit.Point);
        return null;
    }
}
