namespace Wuvi.Core.Landings;

// What may become of a thing at an entity: a landing, or none where nothing would come of it.
public sealed partial class Release
{
    /// <summary>The entity has it, if it would take it now.</summary>
    Landing? Give(string rule, IEntity entity) => thing.CanBeGivenTo(entity) && thing.FindsRoomOn(entity, out var place)
        ? new(rule, Fate.Taken, entity, () => OrLie(thing.StepsOnto(entity, place))) : null;

    Landing? GivePart(string rule, IEntity slot) =>
        thing.AsLoosePart!.TakenBy.Contains(slot) || thing.onReleaseFilter.IsMatch(slot.id) ? Give(rule, slot) : null;

    /// <summary>One of the kinds that may have the thing has it, if it is on or in that, and does not only stand before it.</summary>
    Landing? Touch(string rule, IEntity entity) =>
        thing.onReleaseFilter.IsMatch(entity.id) && entity.IsReachedBy(thing) ? Give(rule, entity) : null;

    /// <summary>One of the kinds that may have the thing has it, with the foot lifted onto that if it is a little too low.</summary>
    Landing? StepOnto(string rule, IEntity entity) =>
        thing.onReleaseFilter.IsMatch(entity.id) && entity.LowestFootOf(thing) < float.PositiveInfinity ? Give(rule, entity) : null;

    Landing? Mix(string rule, IEntity entity) => room.ComboSystem.Combines(thing, entity)
        ? new(rule, Fate.Mixed, entity, () => room.ComboSystem.HandleCombination(thing, entity)) : null;

    Landing? Merge(string rule, IEntity entity) => room.mergerSystem.ResultOf(thing, entity) != null
        ? new(rule, Fate.Taken, entity, () => room.mergerSystem.OnMergerSystem(thing, entity)) : null;

    Landing? TurnAway(string rule, IEntity entity) => !thing.Passes(entity) && entity.Obstructs(thing)
        ? new(rule, Fate.TurnedAway, entity, () => SendAway(entity)) : null;

    /// <summary>What somebody was to try on is not meant for the bed that she lies in.</summary>
    Landing? TurnAwayFromHer(string rule, IEntity entity) =>
        entity is IInhabitant && entity.SeemsToTake(thing) ? TurnAway(rule, entity) : null;

    Landing? Combine(string rule, IEntity entity) => Mix(rule, entity) ?? Merge(rule, entity);

    Landing? Float(string rule, IEntity water) => new(rule, Fate.Stays, water, () => ((IWater)water).Release(thing));

    Landing? StayThere(string rule, IEntity entity) => new(rule, Fate.Stays, entity, thing.StayWhereItWasTouched);

    Landing? StayHome(string rule, IEntity part) => new(rule, Fate.Stays, Home, () => { });

    Landing? GoHome(string rule, IEntity part) => new(rule, Fate.Stays, Home, thing.AsLoosePart!.GoHome);

    IEntity Home => thing.AsLoosePart!.HomeParent!.GetAbove<IEntity>() ?? thing;

    Landing? GoBack(string rule, IEntity holder) => Compartment.ShutsIn(holder.Node) || thing.CanGoBackTo(holder)
        ? new(rule, Fate.Taken, holder, () => thing.GoBackTo(holder)) : null;

    /// <summary>The floor takes what nobody wants. What no wall takes was let go in the air, and falls.</summary>
    Landing? Lie(string rule, IEntity entity)
    {
        var place = floor.PlaceFor(thing);
        return new(rule, Fate.Stays, entity, () => LieAt(place));
    }

    void LieAt(Spot? place)
    {
        floor.OnHandleInteractee(thing, place);
        if (thing is { Parent: null, IsMoving: false } && thing.Bottom > floor.Top + Collider.Slack)
            floor.LetFall(thing, floor.Top);
    }

    /// <summary>Behind a seat that has no room for it, or furniture that is moved about, it would be lost.</summary>
    Landing? TurnAwayFromSeat(string rule, IEntity entity) =>
        entity is IOChair seat ? TableBefore(seat) == null ? TurnAway(rule, seat) : null
        : entity is IOWrapper resting ? new(rule, Fate.TurnedAway, resting, () => resting.LetFallBefore(thing)) : null;

    /// <summary>A second friend who is let go on a taken place stands before the first, and not behind.</summary>
    Landing? StandBefore(string rule, IEntity first) => new(rule, Fate.TurnedAway, first,
        () => floor.LetFall(thing, Math.Min(first.Bottom, floor.Top) - ComingDown.BeforeMachine));

    Landing? FallFrom(string rule, IEntity entity) => entity is IEWall wall && !floor.IsBesideScene(thing) && Touch(rule, wall) != null
        && wall.SurfaceBelow(thing) is var (surface, height, place)
            ? new(rule, Fate.Taken, surface, () => OrLie(IEWall.LetFallOnto(surface, thing, height, place))) : null;

    /// <summary>Lets a thing fall after all when its holder has promised too much.</summary>
    void OrLie(bool isTaken)
    {
        if (isTaken) return;
        Log.Info($"{thing.Name} was not taken after all");
        floor.OnHandleInteractee(thing);
    }

    /// <summary>
    /// What is lower already than whoever is in the way would put it has not been sent anywhere, and comes down where it is.
    /// </summary>
    void SendAway(IEntity obstructor)
    {
        obstructor.OnObstructInteractee(thing);
        if (thing is { Parent: null, IsMoving: false, Position.Z: InteractiveSystem.DRAG_Z_ORDER }) floor.OnHandleInteractee(thing);
    }
}
