using Wuvi.Kit.Media;

namespace Wuvi.Worlds.Monsters.Den;

/// <summary>A radio with a picture for each station. Where there is no station it falls silent, and shows its own.</summary>
public sealed class IORadio_MonsterHouse : IORadio
{
    /// <summary>A picture for each of its tunes, and one for the silence after them.</summary>
    public List<Sprite> data = [];

    /// <summary>Shows the picture of the tune.</summary>
    [Own] public SpriteRenderer bodyRenderer = null!;

    public override void Init()
    {
        base.Init();
        (isStatic, bodyRenderer.sprite) = (true, data[^1]);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        bodyRenderer.sprite = data[clipIndex];
        return true;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        bodyRenderer.sprite = node.Flag("playing") ? data[clipIndex] : data[^1];
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (data.Count != audioClips.Count + 1) check.Mistake(nameof(data), "each tune needs its picture, and the silence another");
    }
}
