namespace Wuvi.Kit.Holders;

/// <summary>A note that sticks to boards.</summary>
public class StickyNotes : IOSimple
{
    /// <summary>Where it came into the scene.</summary>
    public Vector3 pos => StartPosition;

    public override void Init()
    {
        base.Init();
        id = ID.STICKYNOTES;
        onReleaseFilter.AddInteractors(ID.STICKYNOTES_HANDLER, ID.CAR);
    }
}
