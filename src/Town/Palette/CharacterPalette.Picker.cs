using Wuvi.Characters.Picker;

namespace Wuvi.Palette;

// The scene's animation picker hangs beside the palette, under the camera.
public sealed partial class CharacterPalette
{
    const string PickerTemplate = "picker/picker";

    [field: Own]
    public AnimationSelector animationSelector { get; private set; } = null!;

    public override bool OnBackButton() => animationSelector.HideUI();

    void MakePicker(Node camera) => animationSelector =
        AssetLoader.instance.LoadAssetByGUID<Template>(PickerTemplate)!.Instantiate(camera, camera.Position).Get<AnimationSelector>()!;
}
