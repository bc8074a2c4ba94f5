using Wuvi.Characters;
using Wuvi.Shell.Travel;

namespace Wuvi.Palette;

/// <summary>The drawer of people. It also brings people into a scene and saves them with it. Every room has one.</summary>
public sealed partial class CharacterPalette : SlidingPalette
{
    public CharacterDatabase database { get; private set; } = null!;

    GameSystemHandler CurrentGameSystem => iSystem.gameplay;

    public override bool IsSavedByPalette => true;

    public Steps OnSceneLoaded(InteractiveSystem system, JsonNode configData)
    {
        (database = new CharacterDatabase(system)).Load();
        isInCreator = configData.Flag(nameof(IslandNames.CharacterCreator));
        database.LoadTabs(data = CharacterPaletteData.OfAllWorlds(system.Stage.Content), isInCreator);
        database.SetWorld(configData.GetWorldName());
        MakePicker(system.Camera.Node);
        SetISystem(system);
        Node.SetActive(false);
        yield return Wait.For(CurrentGameSystem.SetCharacterPalette(ISystemTab.GetSystemTab(system.sceneId), this));
    }

    /// <summary>
    /// Writes the people in one step with their scene's file, for things go to and fro between them.
    /// Those in the drawer were noted as they came in, and cannot change there.
    /// </summary>
    public void SaveState((SavedFile, JsonNode) scene)
    {
        CurrentGameSystem.NotePeople();
        database.SaveAll(scene);
    }

    /// <summary>Somebody who is in no scene yet comes into this one; none for one whom the child has put somewhere.</summary>
    public PaletteObject? MoveIn(string guid)
    {
        if (ISystemTab.IsAnywhere(guid) || database.Bring(guid) is not { } someone) return null;
        TransferObjectToCurrentScene(someone);
        return someone;
    }

    /// <summary>
    /// Somebody whom the child has just made has a file of her own, and lives in this scene and in the drawer from now on.
    /// </summary>
    public void Welcome(CharacterBehaviour newcomer)
    {
        database.SaveCustomCharacter(newcomer);
        database.PutCharacterInCache(newcomer.CustomizedGuid, newcomer);
        database.AddCustomCharacterGuid(newcomer.CustomizedGuid);
        newcomer.skinData.OnInstantiatedByCreator();
        TransferObjectToCurrentScene(newcomer);
    }

    /// <summary>Whoever only comes to be dressed still sits in the kitchen tomorrow, if that is where she sat.</summary>
    public void TransferObjectToCurrentScene(PaletteObject someone)
    {
        currentTab?.Remove(someone.PreferredGuid);
        if (!IsObjectInCurrentScene(someone)) CurrentGameSystem.paletteObjects.Add(someone);
        if (!IsCharacterCreatorMode) ISystemTab.AddObjectTo(someone, CurrentGameSystem.Tab);
    }

    public void TransferObjectFromCurrentScene(PaletteObject someone)
    {
        currentTab?.Add(someone.PreferredGuid);
        CurrentGameSystem.paletteObjects.Remove(someone);
        if (IsCharacterCreatorMode) return;
        // Out of whichever tab she is in: who was on an arm in the lift is in that one's.
        ISystemTab.AddObjectTo(someone, CurrentGameSystem.Tab);
        ISystemTab.RemoveObjectFrom(someone, CurrentGameSystem.Tab);
    }

    /// <summary>A tap on somebody in the drawer of a creator; true when she goes there.</summary>
    public bool OfferToCreator(PaletteObject someone) =>
        IsCharacterCreatorMode && someone is CharacterBehaviour person && CharacterCreator!.SetCharacter(person, saveData: true);

    public bool IsObjectInCurrentScene(PaletteObject someone) => CurrentGameSystem.paletteObjects.Contains(someone);

    public bool IsObjectInCurrentScene(string guid) => CurrentGameSystem.Find(guid) != null;
}
