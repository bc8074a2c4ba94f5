namespace Wuvi.Core.Recipes;

/// <summary>What combinations and merges do alike.</summary>
static class Making
{
    /// <summary>What is under another finger, in mid-fall or already used up is no ingredient: it would be used twice.</summary>
    public static bool IsAtHand(this IEntity ingredient) =>
        ingredient is not (IObject { IsSelected: true } or IObject { IsMoving: true } or IOSimple { IsAway: true });

    /// <summary>Makes the result where <paramref name="lying"/> is, uses both ingredients up and hands it to that one's holder.</summary>
    public static IEntity Make(IEntity template, IEntity dropped, IEntity lying, Action<IEntity> useUp)
    {
        var system = lying.GetISystem()!;
        var result = system.Make(template, lying.Node.Position);
        var (holder, foot) = (lying.Parent, lying.Bottom);
        useUp(dropped);
        useUp(lying);
        Fanfare.Greet(result);
        if (result is not IObject thing) return result;

        thing.TakePlace(holder, foot);
        thing.Squash(-2.5f);
        return result;
    }

    /// <summary>
    /// What has been made of something comes to where that was: to the same holder, and with its lower edge at the same height.
    /// </summary>
    public static void TakePlace(this IObject made, IEntity? holder, float foot)
    {
        made.Position = made.PositionAfterSettingBottom(foot);
        // It may be too large for the bowl that its ingredient lay in, and an ingredient that has just come back lies on nothing yet.
        if (!(holder?.OnHandleInteractee(made) ?? made.OwnFloor.Bears(made))) made.OnReleased();
    }
}
