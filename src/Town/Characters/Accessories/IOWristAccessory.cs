namespace Wuvi.Characters.Accessories;

/// <summary>A bracelet or a watch. Its layer "back" is the part that an arm hides.</summary>
public sealed class IOWristAccessory : IOAccessory
{
    /// <summary>It is drawn large enough for a small finger, which is too wide for a wrist.</summary>
    const float Snug = 0.8f;

    public override int HandlerKind => ID.WRIST_ACCESSORY_HANDLER;

    protected override int Kind => ID.WRIST_ACCESSORY;

    protected override bool CanBeHeld => false;

    protected override void ShowWorn(bool isWorn)
    {
        Node.Find("back")?.Visible = !isWorn;
        Node.Find("body")?.LocalScale = new(isWorn ? Snug : 1);
    }
}
