namespace Wuvi.Characters;

/// <summary>A thing that somebody may hold but not take out of its room, such as a pen on a cord.</summary>
public interface ITiedToRoom
{
    /// <summary>It is where it belongs, even if that is itself carried about, as a telephone is.</summary>
    bool IsHome { get; }

    /// <summary>Its cord would lead from the room into the drawer, so whoever holds it stays here.</summary>
    bool IsOnCord => false;

    /// <summary>It leaves the hand and goes back to its place.</summary>
    void GoHome();
}
