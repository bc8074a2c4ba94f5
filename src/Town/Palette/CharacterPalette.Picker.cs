/*
 * Names the picker's template among the needs, makes it under the camera during OnSceneLoaded, and
 * from then on lets it answer the back button.
 */
using Wuvi.Characters.Picker;

namespace Wuvi.Palette;

// The scene's animation picker hangs beside the palette, under the camera.
public sealed partial class CharacterPalette : IHasNeeds
{
    const string PickerTemplate = "picker/picker";

    [field: Own]
    public AnimationSelector animationSelector { get; private set; } = null!;

    public override bool OnBackButton() => animationSelector.HideUI();

    public void AddTo(Needs needs) => needs.AddByGuid(PickerTemplate);

    /// <summary>
    /// Instantiates the load's result without a null check, so PickerTemplate must be loadable by
    /// now.
    /// </summary>
    void MakePicker(Node camera) => animationSelector =
        AssetLoader.instance.LoadAssetByGUID<Template>(PickerTemplate)!.Instantiate(camera, camera.Position).Get<AnimationSelector>()!;
}
