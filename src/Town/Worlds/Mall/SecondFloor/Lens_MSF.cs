namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>A lens for the optician's machine, and for nothing else.</summary>
public sealed class Lens_MSF : IObject
{
    public override void Init()
    {
        id = ID.EYE_WEAR;
        onReleaseFilter.AddInteractors(ID.LENS_EYEWEAR);
    }
}
