namespace Wuvi.Shell.Travel;

/// <summary>
/// The worlds, in the order of their houses in the street. Files hold their names, never their numbers. Those that begin with CC_ are the
/// folders aliens, fairies, heroes, jungle and mermaids.
/// </summary>
public enum IslandNames
{
    None = -1, Apartment, Beach, Bank, Clinic, Museum, PoliceStation, School, Spa,

    /// <summary>The studio, in which people are made.</summary>
    CharacterCreator,

    /// <summary>The child's own rooms.</summary>
    SceneCreator,

    Garden, Airport, Mall, Hospital, FireStation, Farm, Castle, HauntedHouse, Hotel, Daycare,
    Supermarket, Restaurant, Bakery, Cinema, Playground, Arcade, Gym, Office, TrainStation, Snow,
    Space, Underwater, StoneAge, MonsterHouse, PrincessCastle, CC_Alien, CC_Fairy, CC_SuperHero, CC_Tribal, CC_Mermaid,
    Recent_Characters,
}

public enum SceneType { NONE, GAME_SCENE, SCENE_SELECTION }
