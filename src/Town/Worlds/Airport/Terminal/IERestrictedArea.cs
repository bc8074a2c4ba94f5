using Wuvi.Core.Barriers;
using Wuvi.Shell.Travel;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>Ground far behind the room, such as a runway: luggage stays there, people are small there, and all else is sent back.</summary>
public sealed class IERestrictedArea : IEGround, IRestrictsCharacters
{
    const float Scatter = 5, Behind = 5, SizeFarAway = 0.4f;

    /// <summary>Refused things go here, or up to 500 to the left.</summary>
    [Own] public Node moveToPos = null!;

    /// <summary>With so many places, people come to stand at the freest; with none, where they are let go.</summary>
    public int places;

    /// <summary>A plane beside it: whoever is meant for that gets in, and does not stay here.</summary>
    [Own] public PlaneEntrance? entrance;

    /// <summary>Nothing is laid down where people have their places: behind a plane's hull it would be out of sight.</summary>
    public override bool IsHolder => places == 0;

    public override void Init()
    {
        base.Init();
        // So what is let go above it falls onto it, and not to the floor of the room.
        id = ID.GROUNDSURFACE;
    }

    public override bool Suits(IObject thing) => thing.IsCharacter || (IsHolder && thing is IPassesRestrictions);

    /// <summary>Who is held before the plane's door may have the feet lower.</summary>
    public override float LowestFootOf(IObject thing) =>
        entrance?.Suits(thing) == true && entrance.Accepts(thing) ? float.NegativeInfinity : Bottom;

    /// <summary>People stand beside each other, small as they are there.</summary>
    public override Line? LineFor(IObject thing) => places > 0 ? null
        : Line.ByDepth(thing, FootFor(thing), GetZOrder(FootFor(thing)), Node.HeldObjects()) with { Size = new(SizeFarAway) };

    float FootFor(IObject thing)
    {
        float middle = MainCollider.Bounds.Centre.Y, foot = thing.FinalFoot;
        return foot < Bottom ? middle : Math.Min(foot, middle);
    }

    protected override void Receive(IObject thing)
    {
        if (entrance?.OnHandleInteractee(thing) != true) Admit(thing);
    }

    public override bool Obstructs(IObject thing) =>
        !thing.IsCharacter && thing is not IPassesRestrictions && thing.onReleaseFilter.IsMatch(id) && !thing.ReachesBelow(Bottom);

    /// <summary>What falls from above comes down in its middle.</summary>
    public override bool OnHandleInteracteeFromTop(IObject interactee, Vector2 raycastPoint)
    {
        if (!CatchesFromTop(interactee)) return false;
        Admit(interactee);
        return true;
    }

    /// <summary>It comes down where furniture does not hide it.</summary>
    protected override void SendAway(IObject thing)
    {
        var slide = Sending.Slide();
        slide.OnFinish = arrived => OwnFloor.LetFall(arrived, arrived.Bottom);
        thing.MoveTo(moveToPos.Position + new Vector3(-Stage.RandomBetween(0, Scatter), 0, Behind), slide);
    }

    /// <summary>Who had a place there has it again.</summary>
    public override void PutBack(IObject thing)
    {
        var place = thing.Position;
        Admit(thing);
        if (thing is IInhabitant && MainCollider.Bounds.Contains(place.AsVector2())) thing.MoveTo(Node.ToLocal(place), isLocal: true);
    }

    public void Admit(IObject thing)
    {
        thing.SetParent(this);
        if (thing is IRestrictable person) person.SetRestricted(true);
        else if (thing is IOLuggage) thing.LocalScaleLerped = new(SizeFarAway);
        // Behind the curtain everybody has a place already.
        bool isBeside = places > 0 && !SceneBuilder.Instance.IsTravelling;
        // Once all places are taken, two share one.
        bool isFull = Node.HeldObjects().Count(other => other != thing) >= places;
        float x = isBeside ? thing.Beside(this, places: isFull ? 2 * places : places) : thing.XWithin(Left, Right);
        float foot = FootFor(thing);
        // In its own space, for it may be rolling.
        thing.MoveTo(Node.ToLocal(new Vector3(x, foot - thing.FinalBox.Bottom, GetZOrder(foot))), isLocal: true);
    }
}
