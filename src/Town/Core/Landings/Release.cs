using Wuvi.Characters;

namespace Wuvi.Core.Landings;

/// <summary>
/// Where does it land? All rules, in their order. To ask them changes nothing; <see cref="Land"/> then goes to the first place that they find.
/// </summary>
/// <param name="hovered">What it has hovered over until now.</param>
public sealed class Release(IObject thing, IEntity? hovered)
{
    /// <summary>How far its middle may be beside or below a holder that it is meant for.</summary>
    const float AimingSlack = 0.25f;

    /// <summary>Less than that above or below a table, a thing seems to stand on it.</summary>
    const float JustAbove = 0.45f;

    /// <summary>Held by its middle, a toy hangs no farther below a board that the pointer is on.</summary>
    const float MostBelowBoard = 1;

    /// <summary>So much of the way down to the next shelf, a thing is meant for the upper one.</summary>
    const float ToNextShelf = 0.25f;

    /// <summary>A table's top this far below a seat is that of a low one before a sofa.</summary>
    const float MuchLower = 0.5f;

    /// <summary>A hand is small, and so near to it is on it.</summary>
    static readonly Vector2[] Nearby = [default, new(0.08f, 0), new(-0.08f, 0), new(0, 0.08f), new(0, -0.08f)];

    readonly InteractiveSystem room = thing.GetISystem()!;
    readonly IEMainGround floor = thing.GetISystem()!.mainGround;
    readonly bool isSomebody = thing is IInhabitant;

    Vector2 Middle => thing.InteracteeCollider.Bounds.Centre;

    /// <summary>The first that the child has meant. Unless somebody takes the thing, it says no.</summary>
    public IEntity? Meant { get; private set; }

    /// <summary>Those that were asked, up to the one that has it: for the inspector and the tests.</summary>
    public List<Landing> Asked { get; } = [];

    /// <summary>Goes to the first place that takes it.</summary>
    public Landing Land() => Landings().First(place =>
    {
        Asked.Add(place);
        return place.Go();
    });

    /// <summary>Whoever was meant, and does not have it.</summary>
    public IEntity? Refuser(Landing landing)
    {
        bool hasIt = landing.Fate == Fate.Mixed || Meant == thing.Parent
            || (landing.Fate == Fate.Taken && (landing.Place == Meant || landing.Place is not (IEWall or IEGroundSurface)));
        // What stands on a table was meant for that, and not for the cupboard far behind it.
        bool isBefore = thing.Parent is IEGroundSurface table && table.Node.Position.Z < Meant?.Node.Position.Z - 1;
        return hasIt || isBefore ? null : Meant;
    }

    /// <summary>The rules, the first of which that finds a place wins. What is kinder to small hands comes before a mere touch.</summary>
    IEnumerable<Landing> Landings()
    {
        if (thing.Parent is IWater water) return [Stay("floats", () => water.Release(thing))];
        var before = AsItWas().Concat(AsItHovered()).Concat(AsAPart()).Concat(AsOnlyTouched());
        return room.IsRestoring ? before.Concat(AsBeforeTheVisit())
            : before.Concat(AsMeant()).Concat(AsSeen()).Concat(AsPointedAt()).Concat(AsTouched()).Append(Lie("lies on the floor"));
    }

    /// <summary>A shelf that rests while its room is furnished takes nothing new, but it takes back what has not left it.</summary>
    IEnumerable<Landing> AsItWas()
    {
        if (thing.RestingShelfBelow is { } shelf) yield return Offer("has not left", shelf);
        if (thing.IsOnlyTouched && thing.TakenFrom is { KeepsTheTouched: true } mat) yield return Offer("goes on in", mat);
    }

    /// <summary>
    /// Held over it, the thing has shown what will become of it. An apple that is only touched is not eaten for that, nor one that is let go
    /// on a shelf behind somebody.
    /// </summary>
    IEnumerable<Landing> AsItHovered() => hovered == null || thing.StaysWhereItWas || !IsInSight(hovered) ? [] : [Offer("was held over", hovered)];

    IEnumerable<Landing> AsAPart() => thing.AsLoosePart is { } part ? [new("has its own place", Fate.Stays, thing, part.OnReleased)] : [];

    /// <summary>A tap is a pick-up and a drop as well: neither the floor nor a neighbour's hand is to have what was only touched.</summary>
    IEnumerable<Landing> AsOnlyTouched()
    {
        if (!thing.IsOnlyTouched) yield break;
        yield return new("was only touched", Fate.Stays, thing, thing.StayWhereItWasTouched);
        if (thing.LeftOnlyByTouch is { } holder) yield return new("goes back to", Fate.Taken, holder, thing.GoBackIfOnlyTouched);
    }

    /// <summary>
    /// A scene that is being restored must come back as it was: what stood on the floor stays there, what has a holder stays with it,
    /// and the rest only comes down onto grounds and surfaces, never into a basket that happens to be behind it.
    /// </summary>
    IEnumerable<Landing> AsBeforeTheVisit()
    {
        if (thing.Parent is { } holder) yield return new("stays with", Fate.Stays, holder, () => true);
        if (!floor.Bears(thing))
            foreach (var entity in thing.GetCastedInteractors().Where(entity => entity is IEGroundSurface or IEWall)) yield return Touch("stands again on", entity);
        yield return Lie("lies there again");
    }

    /// <summary>Some kinds know whom they are for: people look for a seat, a hat for a head.</summary>
    IEnumerable<Landing> AsMeant()
    {
        foreach (var taker in thing.MeantFor)
        {
            Note(taker);
            yield return Offer("is meant for", taker);
        }
    }

    /// <summary>The picture comes first: what its middle is on has it, whoever stands before that.</summary>
    IEnumerable<Landing> AsSeen()
    {
        if (!thing.IsCarried) yield break;
        // Seats are large, and there for people.
        var entities = isSomebody ? UnderFeet() : thing.EntitiesAt(Middle).OrderBy(entity => entity is IOChair);
        foreach (var entity in entities.Where(IsInSight).ToList())
        {
            Note(entity);
            yield return StepOnto("is let go on", entity);
            yield return Combine(entity);
            yield return Merge(entity);
        }
    }

    /// <summary>What somebody is put onto with the feet; or into, if that is about as high as she is.</summary>
    IEnumerable<IEntity> UnderFeet()
    {
        var feet = new Vector2(thing.Position.X, thing.Bottom + Collider.Slack);
        return thing.EntitiesAt(feet).Union(thing.EntitiesAt(Middle)
            .Where(entity => entity.Height > thing.Height / 2 && !thing.ReachesBelow(((IEntity?)entity.Node.GetAbove<IOWrapper>() ?? entity).Bottom - JustAbove)));
    }

    /// <summary>It is no mere wall; and of people the picture counts, for their boxes are much larger.</summary>
    bool IsInSight(IEntity entity) => entity is not (IEMainGround or IEWall)
        && (isSomebody || entity.Node.SelfAndAncestors().FirstOrDefault(node => node.Get<IInhabitant>() != null) is not { } somebody || IsOn(somebody));

    bool IsOn(Node somebody)
    {
        var layers = SpriteRenderer.ShownBelow(somebody).ToList();
        return thing.UnderFinger().Any(entity => entity.Node.IsWithin(somebody)) || Nearby.Any(way => layers.Exists(layer => layer.HasInkAt(Middle + way)));
    }

    /// <summary>It rides above the finger, and a small child aims with either.</summary>
    IEnumerable<Landing> AsPointedAt()
    {
        foreach (var entity in thing.UnderFinger()) Note(entity);
        foreach (var entity in thing.UnderFinger())
        {
            if (entity.Aim != Aim.None) yield return Touch("is pointed at", entity);
            yield return Combine(entity);
            yield return Merge(entity);
        }
    }

    /// <summary>Each entity that it touches has its turn, front to back.</summary>
    IEnumerable<Landing> AsTouched()
    {
        foreach (var entity in thing.GetCastedInteractors())
        {
            // People and bins let pass what comes back by itself.
            if (thing.IsComingBack && entity.Node.GetAbove<IInhabitant>() != null) continue;
            bool wouldFall = entity is IEWall or IEMainGround;
            if (wouldFall) foreach (var place in Below()) yield return place;
            Note(entity);
            yield return Touch(wouldFall ? "falls before" : "touches", entity);
            // One that it has taken instead does not hold it, and both still need a place.
            if (entity.Node.Parent == thing.Node) continue;
            if (entity is IEGroundSurface table && HangsALittleBelow(table)) yield return FallOnto("hangs before", table);
            yield return Combine(entity);
            if (entity is IOWrapper or IOChair or IVehicle)
                foreach (var place in StandingBefore(entity)) yield return place;
            yield return TurnAway(entity);
            yield return Merge(entity);
        }
    }

    /// <summary>What it would come down on or into.</summary>
    IEnumerable<Landing> Below()
    {
        foreach (var entity in thing.ComesDownOn)
        {
            Note(entity);
            yield return Offer("comes down on", entity);
        }
        if (!thing.IsCarried) yield break;
        foreach (var table in thing.EntitiesAt(thing.HeldAt!.Value).OfType<IEGroundSurface>()) yield return FallOnto("is pointed at", table);
        foreach (var entity in thing.EntitiesBelow(Middle.X))
        {
            if (entity is IEGroundSurface { IsHolder: true, Aim: not Aim.Into } surface)
            {
                yield return FallOnto("falls onto", surface);
                yield break;
            }
            if (entity is IOWrapper piece)
            {
                Note(piece);
                yield return new("is before", Fate.TurnedAway, piece, () => piece.TurnAway(thing));
            }
            yield return FallInto(entity);
            foreach (var place in OntoSeat(entity)) yield return place;
        }
    }

    /// <summary>Before furniture sends it to its foot, what stands there and is below it may catch it.</summary>
    IEnumerable<Landing> StandingBefore(IEntity furniture)
    {
        if (!thing.IsCarried) yield break;
        foreach (var entity in thing.EntitiesBelow(Middle.X).Where(entity => entity.Node.Position.Z < furniture.Node.Position.Z - 1))
        {
            yield return FallInto(entity);
            if (entity is IEGroundSurface table) yield return FallOnto("falls onto", table);
        }
    }

    /// <summary>
    /// What is let go above a seat lies down on it, or else before it: behind its back nobody would find it. A table that stands before
    /// it comes first, unless it is much lower, and takes what has no room on the seat. What is let go at a sitter's head is let go above it.
    /// </summary>
    IEnumerable<Landing> OntoSeat(IEntity entity)
    {
        if (entity is not IOChair seat || isSomebody || thing.Bottom >= Math.Max(seat.Top, seat.SitterTop) + seat.CatchHeight) yield break;
        // It is seen before the front of that table, and not above the stool behind.
        if (thing.GetCastedInteractors().Any(other => other is IEWall { isTable: true } && other.Node.Position.Z < seat.Node.Position.Z)) yield break;
        var table = thing.EntitiesBelow(Middle.X)
            .FirstOrDefault(other => other is IEGroundSurface and not IEMainGround && other.Node.Position.Z < seat.Node.Position.Z);
        if (table == null || table.Top < seat.Top - MuchLower) yield return Offer("falls onto", seat);
        if (table == null) yield return TurnAway(seat);
    }

    /// <summary>
    /// What is let go just above a table, or with the pointer on that or on a cart, or inside a piece of furniture, is meant for that, not for
    /// the floor. So is what would else fall off the wall.
    /// </summary>
    Landing FallOnto(string rule, IEGroundSurface table) => new(rule, Fate.Taken, table, () => IsMeantToFallOnto(table) && StepOnto(rule, table).Go());

    bool IsMeantToFallOnto(IEGroundSurface table)
    {
        if (isSomebody || table is IEGround { isTable: false } or { IsHolder: false } || (table.Top > floor.Top && !HangsBefore(table))) return false;
        bool isPointedAt = thing.HeldAt is { } pointer && (table.IsOverlapPoint(pointer) || (table.isTable && pointer.Y < table.Top))
            && !IsBeforeHolderOtherThan(table);
        isPointedAt |= IsSeenInside(table);
        bool isMeant = table.isTable || isPointedAt || !thing.ReachesBelow(floor.Top);
        return isMeant && thing.Bottom <= table.Top + (isPointedAt ? IObject.LiftHeight : JustAbove);
    }

    /// <summary>It is over that shelf and under the top of the same furniture, and no trolley or basket stands before that.</summary>
    bool IsSeenInside(IEGroundSurface shelf) =>
        Middle.X > shelf.Left && Middle.X < shelf.Right && shelf.Node.GetAbove<IOWrapper>()?.Top > Middle.Y && !IsOverWhatStandsBefore(shelf);

    bool IsOverWhatStandsBefore(IEGroundSurface shelf) =>
        thing.EntitiesBelow(Middle.X).Any(other => other.Aim == Aim.Into && other.Node.Position.Z < shelf.Node.Position.Z);

    /// <summary>Let go a little too low for a table or a shelf, it is meant for that, and not for what is behind or below it.</summary>
    bool HangsALittleBelow(IEGroundSurface table) => thing.IsCarried && thing.ReachesBelow(table.Bottom) && Middle.X > table.Left && Middle.X < table.Right
        && !thing.ReachesBelow(LowestMeantFor(table)) && !IsBeforeHolderOtherThan(table) && (table.isTable || !IsOverWhatStandsBefore(table));

    /// <summary>Half the way down to the foot of the furniture, or somewhat below a board on the wall; less where it may fall onto another shelf.</summary>
    float LowestMeantFor(IEGroundSurface table)
    {
        if (table.Node.GetAbove<IOWrapper>() is not { } piece) return table.Bottom - JustAbove;
        var next = thing.EntitiesBelow(Middle.X).FirstOrDefault(other => other is IEGroundSurface && other.Node.IsWithin(piece.Node));
        if (next != null) return float.Lerp(table.Bottom, next.Top, ToNextShelf);
        float lowest = Math.Min((table.Bottom + piece.Bottom) / 2, table.Bottom - JustAbove);
        // Below the foot of a low table or a mat it lies before that.
        return piece.Bottom < floor.Top ? Math.Max(lowest, piece.Bottom) : lowest;
    }

    /// <summary>Only its foot is below the board: a little, or more with the mouse on the very board.</summary>
    bool HangsBefore(IEGroundSurface board) => thing.HeldAt is { } pointer && thing.ReachesBelow(board.Bottom)
        && !thing.ReachesBelow(board.Bottom - (board.IsOverlapPoint(pointer) ? MostBelowBoard : JustAbove));

    /// <summary>Seen on a shelf or in a basket, it is meant for that, whatever stands before it.</summary>
    bool IsBeforeHolderOtherThan(IEGroundSurface table) => thing.GetCastedInteractors().Any(entity => entity != table
        && entity is { IsHolder: true } and not (IEGround or IOChair) && thing.IsSuitedBy(entity) && !thing.ReachesBelow(entity.Bottom));

    /// <summary>Unless it finds a holder, the first that the child meant it for says no.</summary>
    void Note(IEntity entity)
    {
        if (thing.HeldAt == null || Meant != null) return;
        var box = entity.MainCollider.Bounds;
        bool isAimedAt = (Middle.X > box.Left - AimingSlack && Middle.X < box.Right + AimingSlack && Middle.Y > box.Bottom - AimingSlack)
            || thing.UnderFinger().Contains(entity);
        if (isAimedAt && entity.SeemsToTake(thing)) Meant = entity;
    }

    Landing FallInto(IEntity entity) => new("falls into", Fate.Taken, entity, () =>
    {
        if (entity.Aim != Aim.Into || thing.Bottom >= entity.Top + entity.CatchHeight) return false;
        Note(entity);
        return Touch("falls into", entity).Go();
    });

    Landing Offer(string rule, IEntity entity) =>
        new(rule, Fate.Taken, entity, () => thing.OnHandleInteractor(entity) && entity.Node.Parent != thing.Node);

    /// <summary>The same, if it is one of the kinds that may have it, and it does not stand before that.</summary>
    Landing Touch(string rule, IEntity entity) => new(rule, Fate.Taken, entity, () => thing.onReleaseFilter.IsMatch(entity.id)
        && (MeasuresItself(entity) || entity.IsReachedBy(thing)) && Offer(rule, entity).Go());

    /// <summary>The same, with its foot lifted onto it if that is a little too low.</summary>
    Landing StepOnto(string rule, IEntity entity) =>
        new(rule, Fate.Taken, entity, () => thing.onReleaseFilter.IsMatch(entity.id) && thing.StepsOnto(entity) && entity.Node.Parent != thing.Node);

    Landing TurnAway(IEntity entity) => new("is before", Fate.TurnedAway, entity, () => !thing.Passes(entity) && entity.OnObstructInteractee(thing));

    Landing Combine(IEntity entity) => new("is mixed with", Fate.Mixed, entity, () => room.ComboSystem.HandleCombination(thing, entity));

    Landing Merge(IEntity entity) => new("is merged with", Fate.Taken, entity, () => room.mergerSystem.OnMergerSystem(thing, entity) != null);

    Landing Lie(string rule) => new(rule, Fate.Stays, floor, () => floor.OnHandleInteractee(thing));

    Landing Stay(string rule, Action deed) => new(rule, Fate.Stays, thing, () =>
    {
        deed();
        return true;
    });

    /// <summary>For those holders that have not yet told their lowest foot.</summary>
    internal static bool MeasuresItself(IEntity entity) => entity.GetType().GetMethod(nameof(IEntity.OnHandleInteractee))!.DeclaringType != typeof(IEntity);
}
