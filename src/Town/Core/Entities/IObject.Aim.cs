namespace Wuvi.Core.Entities;

/// <summary>How far the release looks beyond what a thing touches, to find an entity that the child has meant.</summary>
public enum Aim
{
    /// <summary>It is offered only what touches it.</summary>
    None,

    /// <summary>Also what is let go with the finger on it; and it says no to what it does not take.</summary>
    At,

    /// <summary>Also what is let go a little above it, as over a bowl.</summary>
    Into,
}
