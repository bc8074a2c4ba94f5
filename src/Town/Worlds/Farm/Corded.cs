using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Farm;

/// <summary>What the tools on the barn's cords do alike.</summary>
static class Corded
{
    /// <summary>The nearest place to that one that a tool on a cord can be pulled to.</summary>
    public static Vector3 OnItsCord(this IObject tool, Vector3 place, float length)
    {
        var (post, goal) = (tool.StartPosition.AsVector2(), place.AsVector2());
        return !tool.IsSelected || Vector2.Distance(post, goal) <= length
            ? place : new(post.Towards(goal, length), InteractiveSystem.DRAG_Z_ORDER);
    }

    public static void LetGoHome(this IObject tool) => tool.Get<LoosePart>()?.GoHome();
}

/// <summary>Counts ticks: while the view follows what a finger holds, its hover is asked twice in one.</summary>
struct OncePerTick
{
    int lastFrame;

    public bool IsNew(Stage stage)
    {
        bool isNew = lastFrame != stage.Frame;
        lastFrame = stage.Frame;
        return isNew;
    }
}
