using Wuvi.Palette;

namespace Wuvi.Core.Scenes;

/// <summary>Play: every entity works, and the scene's people come from the palette and are saved there.</summary>
public sealed class GameSystemHandler : ISystemHandler
{
    public const string PaletteTemplate = "palette/palette", MannequinTemplate = "people/mannequin";
    const float PaletteDepth = 10;

    /// <summary>The people and animals of this scene.</summary>
    public Links<PaletteObject> paletteObjects { get; } = new();

    /// <summary>None on a screen.</summary>
    public CharacterPalette? palette { get; private set; }

    public ISystemTab? Tab { get; private set; }

    /// <summary>The template on which a dragged outfit is shown.</summary>
    public Template? mannequin => AssetLoader.instance.LoadAssetByGUID<Template>(MannequinTemplate);

    /// <summary>The one of that name, if it is in this scene.</summary>
    public PaletteObject? Find(string? guid) => paletteObjects.FirstOrDefault(someone => someone.PreferredGuid == guid);

    public override Steps OnSceneLoaded(JsonNode configData, JsonNode sceneData)
    {
        if (AssetLoader.instance.LoadAssetByGUID<Template>(PaletteTemplate) is not { } template) yield break;
        palette = template.Instantiate(iSystem.Camera.Node, iSystem.Camera.Node.ToWorld(new(0, 0, PaletteDepth))).Get<CharacterPalette>()!;
        yield return Wait.For(palette.OnSceneLoaded(iSystem, configData));
    }

    /// <summary>The drawer is there: everybody of that tab comes into the room.</summary>
    public Steps SetCharacterPalette(ISystemTab? tab, CharacterPalette loaded)
    {
        (Tab, palette) = (tab, loaded);
        return tab?.ApplyPlacement(loaded.database, paletteObjects) ?? Done;
    }

    public void CloseDrawerAndPicker()
    {
        palette?.animationSelector.HideUI();
        palette?.Close();
    }

    /// <summary>Before the scene is written. One who cannot be saved does not keep the others from it.</summary>
    public void NotePeople()
    {
        foreach (var someone in paletteObjects)
            Log.Guard(someone, someone =>
            {
                palette?.database.SaveCharacterState(someone);
                // Somebody who is just being dressed has her place elsewhere.
                if (someone.IsLoose) Tab?.Note(someone);
            });
    }

    public override Steps OnEnter(ISystemHandler? previous)
    {
        palette?.Enter();
        return Done;
    }

    public override Steps OnExit(ISystemHandler? next) => palette?.Leave() ?? Done;

    public override Vector3 UpdateCamera(Vector3 position) =>
        new(iSystem.scrollingListner.camPosition + Vector2.UnitY * (palette?.camOffsetY ?? 0), InteractiveSystem.CameraDepth);

    public override void InitIEntity(IEntity entity) => entity.InitInPlayMode();
}
