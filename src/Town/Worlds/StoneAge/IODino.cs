namespace Wuvi.Worlds.StoneAge;

/// <summary>A toy dinosaur. It stands on the floor or on its own chair, and on no shelf.</summary>
public sealed class IODino : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.DINO;
        onReleaseFilter.RemoveInteractors(ID.GROUNDSURFACE, ID.GAP);
    }
}
