namespace Wuvi.Core.Extensions;

public static class WideChoices
{
    /// <summary>
    /// For what a field marked <see cref="OnDemandAttribute"/> holds: it is read and painted on other threads when the room is open.
    /// So the first choice is there at once, and the way in takes no longer.
    /// </summary>
    public static void PaintAhead(this Component owner, Action<Needs> addChoices) => owner.Run(Paint(owner.Stage, addChoices));

    static Steps Paint(Stage stage, Action<Needs> addChoices)
    {
        if (stage.Screen is not { } screen) yield break;
        yield return Wait.Until(() => !stage.IsCovered);
        var reading = stage.InBackground(() =>
        {
            var needs = new Needs(stage.Content, []);
            addChoices(needs);
            return needs;
        });
        yield return Wait.Until(() => reading.IsCompleted);
        screen.PrepareToStay(reading.Result.Sprites);
        foreach (var sound in reading.Result.Sounds) stage.Speaker?.Prepare(sound);
    }
}
