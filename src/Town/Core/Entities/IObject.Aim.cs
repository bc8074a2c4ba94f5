namespace Wuvi.Core.Entities;

/// <summary>How far the release looks beyond what a thing touches, to find an entity that the child has meant.</summary>
public enum Aim
{
    /// <summary>It is offered only what touches it.</summary>
    None,

    /// <summary>It is offered what touches it or is let go with the finger on it, and says no to what it does not take.</summary>
    At,

    /// <summary>It is offered all that <see cref="At"/> says, and what is let go a little above it, as over a bowl.</summary>
    Into,
}
