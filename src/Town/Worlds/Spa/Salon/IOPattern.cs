using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Spa.Salon;

/// <summary>A choice of pictures for all nails. Only one choice shows at a time; a second tap takes it away.</summary>
public sealed class IOPattern : IOTapTarget
{
    /// <summary>The pictures on the nails.</summary>
    [Own] public List<SpriteRenderer> pattern = [];

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? selectSound;

    bool IsShown => pattern.Exists(picture => picture.Node.Visible);

    public override void Init()
    {
        base.Init();
        Show(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(selectSound);
        Squash();
        bool wanted = !IsShown;
        foreach (var choice in Node.GetAbove<GamePanel>()!.Content.GetAllBelow<IOPattern>()) choice.Show(false);
        Show(wanted);
        return base.OnTap(point, pointerId);
    }

    public void Show(bool isShown)
    {
        foreach (var picture in pattern) picture.Node.Visible = isShown;
    }
}
