namespace Wuvi.Kit.Machines;

/// <summary>What all machines that make things do alike.</summary>
public static class Producing
{
    /// <summary>A new thing at that place in the world. There are more where it came from, so once used up it does not come back.</summary>
    public static IObject Produce(this IEntity machine, Template template, Vector3 position)
    {
        var original = template.Get<IObject>() ?? throw new ArgumentException($"{machine.Node}: {template.Guid} cannot be carried");
        var thing = machine.GetISystem()!.Make(original, position);
        (thing as IOSimple)?.MarkAsMade();
        return thing;
    }
}
