namespace Wuvi.Kit.Machines;

/// <summary>What all machines that make things do alike.</summary>
public static class Producing
{
    static readonly float[] PlacesBeside = [-1, 1, -1.8f, 1.8f, -2.6f, 2.6f];

    /// <summary>A new thing at that place in the world. There are more where it came from, so once used up it does not come back.</summary>
    public static IObject Produce(this IEntity machine, Template template, Vector3 position)
    {
        var original = template.Get<IObject>() ?? throw new ArgumentException($"{machine.Node}: {template.Guid} cannot be carried");
        var thing = machine.GetISystem()!.Make(original, position);
        (thing as IOSimple)?.MarkAsMade();
        return thing;
    }

    /// <summary>Lets a thing fall onto a free place on the floor to the left or right of the machine.</summary>
    internal static void LetFallBeside(this IEntity machine, IObject thing)
    {
        var (ground, step) = (machine.OwnFloor, (machine.Width + thing.Width) / 2);
        ground.LetFall(thing,
            PlacesBeside.Select(place => new Vector2(machine.Node.Position.X + place * step, Math.Min(machine.Bottom, ground.Top))));
    }

    /// <summary>
    /// For a thing that a finger has just taken. If that lets go without carrying it off, the thing hops to a free place on the floor,
    /// where it hides neither the machine nor the one before.
    /// </summary>
    /// <param name="step">How far before the machine's foot; a tall thing needs more than the usual.</param>
    public static void HopOutIfOnlyTapped(this IEntity machine, IObject thing, float step = ComingDown.BeforeMachine)
    {
        if (thing.IsSelected && machine.Node.ActiveInTree) machine.Node.Run(Watch(machine, thing, step));
    }

    /// <summary>Leaves a thing that was only tapped where it has come down, such as an egg, which would break on the floor.</summary>
    public static void StayIfOnlyTapped(this IEntity machine, IObject thing)
    {
        if (thing.IsSelected && machine.Node.ActiveInTree) machine.Node.Run(Watch(machine, thing, step: null));
    }

    static Steps Watch(IEntity machine, Link<IObject> taken, float? step)
    {
        do
        {
            while (taken.Value is { IsSelected: true, IsCarried: false }) yield return Wait.Frame;
            if (taken.Value is not { IsSelected: false, IsLive: true } thing) yield break;
            if (step != null && thing.Parent is not (null or IEGroundSurface)) yield break;
            thing.CountAsFresh();
            if (step is not { } way) yield break;
            machine.LetFallBefore(thing, Math.Min(machine.Bottom, machine.OwnFloor.Top) - way);
            // The next quick tap may catch it in mid-hop, and would let it fall right before the machine.
            while (taken.Value is { IsMoving: true, IsSelected: false }) yield return Wait.Frame;
        }
        while (taken.Value is { IsSelected: true });
    }
}
