namespace Wuvi.Kit.Puzzles;

/// <summary>
/// What stays of a puzzle that begins anew at each visit: whoever solves it gets a thing to keep. Of each there is one in the room.
/// </summary>
public sealed class Keepsake : Component
{
    /// <summary>One for each form that the puzzle can have.</summary>
    public List<Template> things = [];

    /// <summary>It comes down in front of the puzzle, and again when a bin has swallowed it, for there is no other.</summary>
    public void Give(int form = 0)
    {
        if (things.ElementAtOrDefault(form) is not { } template || Node.GetAbove<IObject>() is not { } puzzle
            || puzzle.GetISystem()!.Node.GetAllBelow<IObject>(includeInactive: true)
            .Any(thing => thing.PrefabGuid == template.Guid)) return;
        puzzle.LetFallBefore(puzzle.GetISystem()!.Make(template.Get<IObject>()!, Node.Position));
    }
}
