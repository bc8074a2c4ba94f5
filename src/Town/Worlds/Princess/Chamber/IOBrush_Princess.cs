using Wuvi.Worlds.Princess.Kitchen;

namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>A toothbrush, which goes back into its mug.</summary>
public sealed class IOBrush_Princess : IOSObject_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.PRINCESS_BRUSH;
        onReleaseFilter.AddInteractors(ID.PRINCESS_BRUSHHOLDER);
    }
}
