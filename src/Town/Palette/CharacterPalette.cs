namespace Wuvi.Palette;

/// <summary>Brings people into a scene and saves them with it. Every room has one.</summary>
public sealed partial class CharacterPalette : IObject
{
    public CharacterDatabase database { get; private set; } = null!;

    GameSystemHandler CurrentGameSystem => iSystem.gameplay;

    public override void Init() => id = ID.CHARACTER_PALETTE;

    public Steps OnSceneLoaded(InteractiveSystem system)
    {
        (database = new CharacterDatabase(system)).Load();
        SetISystem(system);
        ToggleAllColliders(false);
        yield return Wait.For(CurrentGameSystem.SetCharacterPalette(ISystemTab.GetSystemTab(system.sceneId), this));
    }

    public void SaveState() => database.SaveAll();

    /// <summary>Somebody who is in no scene yet comes into this one; none for one whom the child has put somewhere.</summary>
    public PaletteObject? MoveIn(string guid)
    {
        if (ISystemTab.IsAnywhere(guid) || database.Bring(guid) is not { } someone) return null;
        TransferObjectToCurrentScene(someone);
        return someone;
    }

    public void TransferObjectToCurrentScene(PaletteObject someone)
    {
        if (!IsObjectInCurrentScene(someone)) CurrentGameSystem.paletteObjects.Add(someone);
        ISystemTab.AddObjectTo(someone, CurrentGameSystem.Tab);
    }

    public void TransferObjectFromCurrentScene(PaletteObject someone)
    {
        CurrentGameSystem.paletteObjects.Remove(someone);
        ISystemTab.RemoveObjectFrom(someone, CurrentGameSystem.Tab);
    }

    public bool IsObjectInCurrentScene(PaletteObject someone) => CurrentGameSystem.paletteObjects.Contains(someone);

    public bool IsObjectInCurrentScene(string guid) => CurrentGameSystem.paletteObjects.Any(someone => someone.PreferredGuid == guid);
}
