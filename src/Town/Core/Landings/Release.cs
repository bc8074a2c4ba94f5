namespace Wuvi.Core.Landings;

/// <summary>
/// Where does it land? These are all rules, in their order, and the first that finds a place wins. To ask them changes nothing: whoever
/// has asked goes there.
/// </summary>
/// <param name="hovered">What it has hovered over until now.</param>
public sealed partial class Release(IObject thing, IEntity? hovered)
{
    /// <summary>All that are asked now: first some once, then some at each entity that the thing touches, the nearest first.</summary>
    IEnumerable<Rule> Rules => thing.Parent is IWater ? InWater
        : room.IsRestoring ? AfterAVisit
        : First.Concat(Touched.SelectMany(met => met is IEWall or IEMainGround ? Before(met) : At(met)))
            .Append(new("lies on", () => [floor], Lie));

    /// <summary>What a thing knows by itself, and what its middle, its foot and the finger are on.</summary>
    Rule[] First =>
    [
        new("finds by itself", () => [thing], (_, _) => thing.OwnPlace),
        new("has not left", () => [thing.RestingShelfBelow], Give),
        new("goes on in", () => [MatOfTheTouched], Give),
        new("was held over", () => Hovered.Where(IsInSight), Give),
        .. OfAPart,
        new("was only touched on", () => [thing.IsOnlyTouched && thing.StaysOnFloor ? floor : null], StayThere),
        new("was only touched in", () => [thing.LeftOnlyByTouch], GoBack),
        IsMeantFor,
        new("is set onto", () => IngredientsUnderFoot, Combine),
        new("is let go on", () => (isSomebody ? UnderFeetOrBeside : UnderMiddle).Where(IsInSight),
            StepOnto, TurnAwayFromHer),
        // Again what it has hovered over, though it is hidden: nothing in sight has taken the thing.
        new("was held near", () => Hovered, Give),
        new("is an ingredient with", () => Ingredients, Combine),
        new("stands in", () => isSomebody ? [] : AtFoot.Where(IsInSight), StepOnto),
        new("is right above", () => UnderFinger.Any() ? BoardsUnderFoot : [], StepOnto),
        new("is carried above", () => UnderFinger, Touch, Combine),
    ];

    Rule IsMeantFor => new("is meant for", () => thing.MeantFor.Where(entity => !isSomebody || !IsLostIn(entity)), Give);

    /// <summary>Whoever swims can be put into a boat, and a ball into a swimmer's hand, without being lifted out first.</summary>
    Rule[] InWater =>
    [
        new("floats on in", () => [thing.IsCarried ? null : thing.Parent], Float),
        IsMeantFor,
        new("leaves the water for", () => UnderMiddle.TakeWhile(entity => entity != thing.Parent).Where(IsInSight), StepOnto),
        new("floats in", () => [thing.Parent], Float),
    ];

    /// <summary>What it touches: who takes it, who makes room for it, who is in the way and sends it before its feet.</summary>
    Rule[] At(IEntity met) =>
    [
        new("is just above", () => TablesBefore(met), StepOnto),
        new("touches", () => [met], Touch),
        new("hangs before", () => BoardAbove(met), StepOnto),
        new("comes first to", () => StandingBefore(met), StepOnto),
        new("finds room on", () => SeatsBeside(met), StepOnto),
        new("stays above", () => BoardsBehind(met), StepOnto),
        new("is before", () => [met], TurnAway),
        new("is merged with", () => [met], Merge),
    ];

    /// <summary>Before a wall or the floor has it, what is below has its turn.</summary>
    Rule[] Before(IEntity wall) =>
    [
        new("comes down on", () => thing.ComesDownOn, Give),
        new("has the pointer on", () => BoardsUnderPointer.Concat(StagesUnderPointer), StepOnto),
        new("is let go above", () => Below.Where(IsCaughtBy), StepOnto, TurnAwayFromSeat),
        new("would stand behind", () => [FriendBefore], StandBefore),
        new("falls onto", () => [wall], FallFrom),
        // A wall hangs it up, or lets it fall to its foot; the floor has it where it is.
        new("falls before", () => [wall], Touch, TurnAway),
    ];

    /// <summary>A part of a machine goes to whoever it belongs to, or home. A room that opens releases everything once.</summary>
    Rule[] OfAPart => thing.AsLoosePart is not { HomeParent: not null } part ? [] :
    [
        new("is at home in", () => [thing.HeldAt == null && (thing.Parent != null || part.IsInPlace) ? thing : null], StayHome),
        new("was only touched at", () => [IsTouchedAtHome ? thing : null], GoHome),
        new("belongs to", () => SlotsFor(part), GivePart),
        new("goes home to", () => [thing], GoHome),
    ];

    /// <summary>
    /// A room that opens comes back as it was: what stood on the floor stays there, and the rest only comes down onto grounds and surfaces,
    /// never into a basket that happens to be behind it.
    /// </summary>
    Rule[] AfterAVisit =>
    [
        .. OfAPart,
        new("is again on", () => floor.Bears(thing) ? [] : BearersAgain, FallFrom, Touch),
        new("lies again on", () => [floor], Lie),
    ];

    /// <summary>Of all that were asked, the first that the child has aimed at. Unless somebody takes the thing, it says no.</summary>
    public IEntity? AimedAt { get; private set; }

    /// <summary>The first place that the rules find.</summary>
    public Landing Find() => Scenery.Still(thing, FindFirst);

    Landing FindFirst()
    {
        AimedAt = null;
        foreach (var rule in Rules)
            foreach (var entity in rule.Whom().OfType<IEntity>())
            {
                AimedAt ??= SeemsAimedAt(entity) ? entity : null;
                if (rule.Ways.Select(way => way(rule.Name, entity)).FirstOrDefault(found => found != null) is { } landing) return landing;
            }
        throw new InvalidOperationException("the floor takes everything");
    }

    /// <summary>Whoever it was aimed at, and does not have it.</summary>
    public IEntity? Refuser(Landing landing)
    {
        bool hasIt = AimedAt == thing.Parent
            || (landing.Fate == Fate.Taken && (landing.Place == AimedAt || landing.Place is not (IEWall or IEGroundSurface)));
        // When it has hopped up, it may come onto that yet.
        bool mayHaveIt = IsBelowPicture && AimedAt != null && thing.CanBeGivenTo(AimedAt);
        return hasIt || mayHaveIt ? null : AimedAt;
    }

    bool SeemsAimedAt(IEntity entity)
    {
        if (thing.HeldAt == null || entity == thing) return false;
        // A seat that it is only above or before was not meant, for seats are there for people.
        if (entity is IOChair && !isSomebody && !(thing.IsOverlapAABB(entity) && entity.IsReachedBy(thing))) return false;
        const float slack = Boards.AimingSlack;
        bool isOnOrAbove = Middle.X > entity.Left - slack && Middle.X < entity.Right + slack && Middle.Y > entity.Bottom - slack;
        return (isOnOrAbove || thing.UnderFinger().Contains(entity)) && entity.SeemsToTake(thing);
    }
}
