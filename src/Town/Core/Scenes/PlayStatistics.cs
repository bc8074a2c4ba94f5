using Wuvi.Services;

namespace Wuvi.Core.Scenes;

/// <summary>What a thing can tell its room about.</summary>
public enum Happening
{
    Selected,
    Tapped,
    Taken,
    TurnedAway,
}

/// <summary>
/// Counts what children do, for grown-ups who allow that. It hears of it from the room: no thing knows that anybody counts.
/// </summary>
static class PlayStatistics
{
    /// <param name="other">Who has taken it or turned it away.</param>
    public static void Count(Happening what, IObject thing, IEntity? other)
    {
        AnalyticsManager.Builder Report(string name) => new(name);
        (what switch
        {
            Happening.Selected => Report("Object_Selected").About(thing),
            Happening.Tapped => Report("Tapped").About(thing),
            Happening.Taken => Report("Interaction").Add("Interactee", thing.Name).Add("Interactor", other!.Name),
            _ => Report("Obstruction").Add("Interactee", thing.Name).Add("Obstructor", other!.Name),
        }).Send();
    }
}
