namespace Wuvi.Worlds.Workshop;

/// <summary>Shows a camera drawing into a texture: its button photographs the room onto the easel, and a label counts.</summary>
public sealed class PhotoEasel : Component, IStartsAnew
{
    const int Width = 320, Height = 180;

    /// <summary>What takes the photograph.</summary>
    [Own] public Button shutter = null!;

    /// <summary>Shows the last photograph.</summary>
    [Own] public SpriteRenderer photo = null!;

    /// <summary>Shows how many photographs have been taken.</summary>
    [Own] public Label count = null!;

    int taken;

    protected override void Awake() => shutter.Clicked += () =>
    {
        photo.sprite = Sprite.FromImage("photo", Stage.Camera.Value!.Photograph(Width, Height), Units.PerWorldUnit);
        count.text = $"{++taken}";
    };
}
