/*
 * Plays a line of text on a running town by turning each step into calls on Playtime, its fingers
 * and what they carry. Play cuts the text at ";", has Words cut each step into words, and matches
 * these against list patterns. Steps run as they are read, so an unknown one throws only after
 * those before it have been played. What one step leaves for the next lies in the town, but for
 * the carried thing that "then" goes on with.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Wuvi.Playing;

/// <summary>A script as one line of text, for the command line: steps with ";" between them.</summary>
public static class Script
{
    /// <summary>
    /// Also the help in the error for an unknown step; it is plain text, so a pattern added to Play
    /// has to be added here by hand.
    /// </summary>
    public const string Steps =
        "tap NAME; click NAME; drag NAME HOLDER; drag NAME X Y; hold NAME X Y; press X Y; move X Y; let go; look X; look X Y; "
        + "wait SECONDS; open all; back; hold NAME over TARGET SECONDS; then over TARGET SECONDS; sweep NAME across TARGET; "
        + "open drawer; shut drawer; take NAME X Y; put back NAME; use mouse; use finger; explain NAME. "
        + "Furniture has its id in the scene, a thing the name of its template; of several, \"newest NAME\" is the last";

    const int TicksOfMove = 20;

    /// <param name="tell">Hears what "explain" finds.</param>
    public static void Play(Playtime town, string script, Action<string>? tell = null)
    {
        // Set by "hold NAME over" alone; while it is null, "then over" matches no pattern but the
        // last and throws.
        Carrying? held = null;
        // The number of words decides along with the fixed ones: "drag apple fridge" has three and
        // goes to Onto, "drag apple 300 500" has four and goes to To. The cast to object gives
        // arms of different types a common one.
        foreach (string step in script.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            _ = Words(step) switch
            {
                ["tap", var name] => town.Tap(town.Find<IObject>(name)),
                ["click", var name] => town.Hand.Press(town.Button(name).CentreInView).Lift(),
                ["drag", var name, var holder] => town.Drag(name).Onto(holder),
                ["drag", var name, var x, var y] => town.Drag(name).To(Number(x), Number(y)),
                ["hold", var name, var x, var y] => (object)town.Drag(name).Over(Number(x), Number(y)),
                ["hold", var name, "over", var target, var seconds] => held = town.Drag(name).HoldOver(target, Number(seconds)),
                ["then", "over", var target, var seconds] when held != null => held.HoldOver(target, Number(seconds)),
                ["sweep", var name, "across", var target] => town.Drag(name).SweepAcross(target),
                ["press", var x, var y] => town.Hand.Press(Number(x), Number(y)),
                ["move", var x, var y] => town.Hand.MoveTo(new(Number(x), Number(y)), TicksOfMove).Rest(0.5f),
                ["let", "go"] => town.Hand.Lift(),
                ["look", var x] => town.Look(Number(x)),
                ["look", var x, var y] => town.Look(Number(x), Number(y)),
                ["wait", var seconds] => town.Wait(Number(seconds)),
                ["open", "all"] => OpenAll(town),
                ["open", "drawer"] => town.OpenDrawer(),
                ["shut", "drawer"] => town.ShutDrawer(),
                ["take", var name, var x, var y] => town.Take(name).To(Number(x), Number(y)),
                ["put", "back", var name] => town.PutBack(name),
                ["use", "mouse"] => town.UseMouse(),
                ["use", "finger"] => town.UseMouse(false),
                ["explain", var name] => Explain(town, name, tell),
                ["back"] => town.GoBack(),
                _ => throw new PlayException($"\"{step}\" is no step; these are: {Steps}"),
            };
    }

    /// <summary>
    /// Where a thing is, and by which rule it came there, or would land if it were let go now. Of several it is the one that is held, or
    /// has landed last.
    /// </summary>
    static Playtime Explain(Playtime town, string name, Action<string>? tell)
    {
        // With landings at frames 120 and 300 the second is taken, but a held one outranks both.
        // When no thing has that plain name, Find takes over, which also understands "fridge/door"
        // and "newest apple".
        var thing = town.Things.FindAll(thing => thing.Name == name).MaxBy(thing => thing.IsSelected ? int.MaxValue : thing.LandedAtFrame)
            ?? town.Find<IObject>(name);
        tell?.Invoke($"{name} {thing.Explanation ?? "has not been let go"}: {Expectation.WhereIs(thing)}");
        return town;
    }

    /// <summary>Solves the locks, and taps every shut door, lid and drawer, the nearest first, for there may be others behind it.</summary>
    public static Playtime OpenAll(Playtime town)
    {
        // Reaching for doors may move the view, so its x is kept and restored at the end.
        float lookedAt = town.LookingAt;
        foreach (var door in town.Scene.Objects.OfType<IPuzzleLock>().ToList()) door.Solve();
        town.Tick();
        // Sorting reads the whole sequence before the first tap, so which doors get tapped is
        // settled by their states at that moment.
        foreach (var door in town.Scene.Objects.OfType<IOSimpleTap>()
            .Where(thing => thing is (IOAnimatedDoor and not Core.Hidden.HiddenDoor) or IODoor)
            .Where(thing => thing is { CurrentState: 0, IsResting: false })
            .OrderBy(thing => thing.Position.Z))
        {
            // A door tapped just before may still be swinging in front, as this Tap does not
            // settle. If the wait does not help, Tap throws.
            if (town.TryReach(door, toCarry: false) == null) town.Wait(SecondsToOpen);
            town.Tap(door);
        }
        return town.Look(lookedAt).Settle();
    }

    /// <summary>"newest apple" is one name.</summary>
    static string[] Words(string step) => [.. Regex.Matches(step, @"(newest )?\S+").Select(word => word.Value)];

    const float SecondsToOpen = 0.5f;

    /// <summary>
    /// "0.5" is a half on every machine, whatever its own decimal sign.
    /// </summary>
    static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : throw new PlayException($"\"{word}\" is no number");
}
