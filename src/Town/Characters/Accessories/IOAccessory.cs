using Wuvi.Characters.Wearables;

namespace Wuvi.Characters.Accessories;

/// <summary>A small ornament. It has no slot: a place on the body holds any number of them.</summary>
public abstract class IOAccessory : Wearable
{
    /// <summary>The kind of the place that it belongs on.</summary>
    public abstract int HandlerKind { get; }

    protected override bool CanBeHeld => true;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(HandlerKind);
    }
}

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

/// <summary>A hair clip.</summary>
public sealed class IOHairAccessory : IOAccessory
{
    public override int HandlerKind => ID.HAIR_ACCESSORY_HANDLER;

    protected override int Kind => ID.HAIR_ACCESSORY;
}
