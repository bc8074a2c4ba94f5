using Wuvi.Characters;

namespace Wuvi.Palette;

public enum CreatorType { HUMAN, ALIEN, MONSTER, TRIBAL, PIRATE, FAIRY, TREEHOUSE, MERMAID }

// People whom the child makes: each begins as its creator's base template, and is kept in a file of its own.
public sealed partial class CharacterDatabase
{
    /// <summary>The path of the template that a creator of that kind begins with.</summary>
    public static string GetBaseCustomCreatorPrefab(CreatorType creatorType) => "creators/" + creatorType switch
    {
        CreatorType.ALIEN => "AlienCreator_WUVI_2",
        CreatorType.MONSTER => "MonsterCreator_WUVI_2",
        CreatorType.TRIBAL => "TribalCreator_WUVI_2",
        CreatorType.PIRATE => "Pirate_CharacterCreator",
        CreatorType.FAIRY => "FairyCreator_WUVI_2",
        CreatorType.TREEHOUSE => "TreehouseCreator_WUVI_2",
        CreatorType.MERMAID => "MermaidCreator_WUVI_2",
        _ => "Creator_WUVI_2",
    } + ".json";

    public void SaveCustomCharacter(CharacterBehaviour character)
    {
        // The record first: writing it gives the character and its outfit the GUIDs that its state must name.
        CustomAssetManager.SaveCustomizable(character);
        SaveCharacterState(character);
        if (StorageManager.IsFileExist(character.CustomizedGuid)) allCustomCharacters.Add(character.CustomizedGuid);
    }

    public CharacterBehaviour GetEmptyCustomCharacter(string slotId, Node parent, CreatorType creatorType, JsonNode? node = null)
    {
        var character = MakeBlank(slotId, parent, creatorType);
        if (node != null) character.SetCustomizableData(slotId, node);
        character.SetISystem(iSystem);
        SaveCustomCharacter(character);
        PutCharacterInCache(slotId, character);
        return character;
    }

    /// <summary>
    /// An empty one takes its place and its name, and goes on holding what it held. A mere model has no name, nor a file or a place in a
    /// list.
    /// </summary>
    public void ResetCustomCharacter(ref CharacterBehaviour character, Vector3 localPosition, Vector2 localScale, CreatorType creatorType)
    {
        var old = character;
        if (old.CustomizedGuid != "") character = GetEmptyCustomCharacter(old.CustomizedGuid, old.Node.Parent!, creatorType);
        else (character = MakeBlank("", old.Node.Parent!, creatorType)).SetISystem(iSystem);
        (character.LocalPosition, character.LocalScaleLerped) = (localPosition, localScale);
        iSystem.Ledger.Made(character);
        if (old.CustomizedGuid != "") foreach (var (hand, former) in character.Hands.Zip(old.Hands)) hand.TakeOver(former);
        old.DestroySceneObject();
    }

    /// <summary>Gives somebody another body, and leaves her name, looks and all that she holds; or brings back what was saved.</summary>
    public void ChangeBody(ref CharacterBehaviour character, Template body, JsonNode? savedForm = null)
    {
        var old = character;
        character = body.Instantiate(old.Node.Parent!, old.Position).Get<CharacterBehaviour>()!;
        character.CustomizedGuid = old.CustomizedGuid;
        character.FromJSON(savedForm ?? old.ToJSON());
        old.Node.SetActive(false);
        old.UnloadObject();
        character.SetISystem(iSystem);
        (character.LocalPosition, character.LocalScale) = (old.LocalPosition, old.LocalScale);
        if (character.CustomizedGuid == "") return;
        SaveCustomCharacter(character);
        PutCharacterInCache(character.CustomizedGuid, character);
    }

    /// <summary>Only to be looked at or filled: nothing is written until the child has made somebody.</summary>
    public static CharacterBehaviour MakeBlank(string slotId, Node parent, CreatorType creatorType)
    {
        string path = GetBaseCustomCreatorPrefab(creatorType);
        var template = AssetLoader.instance.LoadAssetByPath<Template>(path) ?? throw new ArgumentException($"there is no {path}");
        var character = template.Instantiate(parent, parent.Position).Get<CharacterBehaviour>()!;
        character.CustomizedGuid = slotId;
        return character;
    }

    /// <summary>A slot in which nobody has been made yet, or whose file is broken, shows an empty person.</summary>
    PaletteObject? FillIfSlot(string guid) => guid.StartsWith(SlotPrefix, StringComparison.Ordinal) && CustomAssetManager.IsFree(guid)
        ? MakeBlank(guid, iSystem.Node, CreatorType.HUMAN)
        : null;
}
