using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;

namespace Wuvi.Worlds.StoneAge;

/// <summary>A flat stone for food, which lies scattered all over it.</summary>
public sealed class IOPlateDerived : IOPlateSimple
{
    const int Tries = 5;

    public IOPlateDerived() => multiples = true;

    /// <summary>The food that was put on it last; none after anything else.</summary>
    public IOEatableAdvanced? child => Child.LastOrDefault();

    public override void PlayPickSound() => iSystem.Audio.PlayOneShot("plate pick up");

    public override void PlaceEatable(IObject eatable)
    {
        var others = Held;
        eatable.SetParent(this);
        eatable.LocalRotationLerped = 0;
        if (eatable.IsOnlyTouched)
        {
            Node.SpreadHeldObjects(Line.Z);
            return;
        }
        // Of a few places that chance offers, the one that hides the least of the others.
        float x = Enumerable.Range(0, Tries).Select(_ => Line.X + Stage.RandomBetween(-0.5f, 0.5f) * Room)
            .MaxBy(place => others.Select(other => Math.Abs(other.LocalPosition.X - place)).DefaultIfEmpty().Min());
        float rise = Stage.RandomBetween(-0.25f, 0.25f) * MainCollider.shape.Size.Y;
        eatable.MoveTo(SeatOf(eatable, x) + rise * Vector3.UnitY, isLocal: true);
        Node.SpreadHeldObjects(Line.Z);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        float y = thing.LocalPosition.Y, most = MainCollider.shape.Size.Y / 4;
        base.PutBack(thing);
        thing.LocalPosition += Math.Clamp(y - thing.LocalPosition.Y, -most, most) * Vector3.UnitY;
    }
}

/// <summary>A rack of bones at the wall, on which long things hang where they are let go.</summary>
public sealed class IESpearShelf : IEGroundSurface
{
    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.SPEARSHELF;

    public override bool Accepts(IObject thing) => true;

    /// <summary>Long things reach far below it.</summary>
    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing)
    {
        bool isFromBelow = thing.ReachesBelow(Top);
        thing.SetParent(this);
        thing.MoveTo(HookFor(thing), isFromBelow ? LerpFunction.GetSlideFunction() : LerpFunction.GetGroundHitFunction(), isLocal: true);
        Node.SpreadHeldObjects(localZ);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalPosition = HookFor(thing);
        Node.SpreadHeldObjects(localZ);
    }

    /// <summary>Its pivot, and not its foot, comes to that height.</summary>
    Vector3 HookFor(IObject thing) => Node.ToLocal(thing.Position.SetX(NearestX(thing))).SetY(localY).SetZ(localZ);
}

/// <summary>A long thing that leans on a spear shelf.</summary>
public sealed class IOStoneSpear : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.SPEARSHELF);
    }
}

/// <summary>A thing so heavy that it trails behind the finger.</summary>
public sealed class IOSimpleWeight : IOSimple
{
    /// <summary>How eagerly it follows; ordinary things have 10.</summary>
    public float heaviness = 2;

    public override void Init()
    {
        base.Init();
        speedMultiplier = new(heaviness);
    }
}
