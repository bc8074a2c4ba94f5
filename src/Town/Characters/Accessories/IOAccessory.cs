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
