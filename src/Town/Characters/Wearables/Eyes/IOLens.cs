namespace Wuvi.Characters.Wearables.Eyes;

/// <summary>A lens for the optician's frame; its pivot is its middle.</summary>
public sealed class IOLens : IOSimple
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.LENS_EYEWEAR);
    }
}
