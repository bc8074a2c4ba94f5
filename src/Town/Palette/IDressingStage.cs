using Wuvi.Characters;

namespace Wuvi.Palette;

/// <summary>A scene in which the child makes people: whoever is tapped in its drawer comes to be dressed.</summary>
public interface IDressingStage
{
    /// <summary>Only the drawer can be touched now, and whoever comes or goes keeps her place in the town.</summary>
    bool IsCreatorMode { get; }

    /// <summary>Takes somebody out of the drawer or from a finger; false when she cannot come now.</summary>
    bool SetCharacter(CharacterBehaviour character, bool saveData);
}
