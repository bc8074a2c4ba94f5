namespace Wuvi.Core.Entities;

/// <summary>A person or an animal: there is one of each in the whole town, and it is in one scene at a time.</summary>
public interface IInhabitant
{
    /// <summary>Where its face is now: by that a child finds it.</summary>
    Bounds Face { get; }

    /// <summary>It had been taken off this scene's list for a journey, and stays after all.</summary>
    void StayInScene();

    /// <summary>Shows or hides its legs.</summary>
    void ToggleLegs(bool left, bool right);
}
