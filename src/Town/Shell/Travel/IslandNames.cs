namespace Wuvi.Shell.Travel;

/// <summary>The worlds. Files hold their names, never their numbers.</summary>
public enum IslandNames
{
    None = -1, Apartment, Beach, Bank, Clinic, Museum, PoliceStation, School, Spa, CharacterCreator, SceneCreator, Garden,
    CC_Mermaid = 39,
}

public enum SceneType { NONE, GAME_SCENE, SCENE_SELECTION }
