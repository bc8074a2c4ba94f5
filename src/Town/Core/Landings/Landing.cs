namespace Wuvi.Core.Landings;

/// <summary>What becomes of a thing that is let go.</summary>
public enum Fate
{
    /// <summary>Somebody has it now, or a surface bears it.</summary>
    Taken,

    /// <summary>It comes down before whoever is in the way.</summary>
    TurnedAway,

    /// <summary>With another it has become a third.</summary>
    Mixed,

    /// <summary>It stays where it is, or goes home.</summary>
    Stays,
}

/// <summary>A place for a thing that is let go, and the rule that has found it. Nobody has moved yet.</summary>
/// <param name="Rule">For the log, the inspector and the tests, such as "touches".</param>
/// <param name="Place">Whoever has it there.</param>
/// <param name="Go">Takes it there.</param>
public sealed record Landing(string Rule, Fate Fate, IEntity Place, Action Go)
{
    public override string ToString() => $"{Rule} {Place.Name}" + Fate switch
    {
        Fate.TurnedAway => ", which turns it away",
        Fate.Mixed => ", and makes a third with it",
        _ => "",
    };
}

/// <summary>One rule of a release. It asks some entities, one after the other, and changes nothing.</summary>
/// <param name="Name">No other rule has it: by it the log, "explain" and the tests say which one has won.</param>
/// <param name="Whom">Those that it asks, the likeliest first.</param>
/// <param name="Ways">What may become of the thing at each of them, in this order.</param>
public sealed record Rule(string Name, Func<IEnumerable<IEntity?>> Whom, params Func<string, IEntity, Landing?>[] Ways);
