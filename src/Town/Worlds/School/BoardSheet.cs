namespace Wuvi.Worlds.School;

/// <summary>The sheet itself, through which no finger draws.</summary>
public sealed class BoardSheet : IOTapTarget
{
    /// <summary>The board on which it hangs.</summary>
    [Own] internal TaskBoard? board;

    public override IObject OnPointerDown(Vector2 point, int pointerId) => this;

    public override bool OnTap(Vector2 point, int pointerId) => true;
}
