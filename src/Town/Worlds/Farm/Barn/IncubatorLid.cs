namespace Wuvi.Worlds.Farm.Barn;

/// <summary>The incubator's lid. As a part of it, it cannot be lost: let go anywhere else, it goes back to its peg.</summary>
public sealed class IncubatorLid : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.INCUBATOR_LID;
        onReleaseFilter.RemoveInteractors(ID.DUSTBIN);
        onReleaseFilter.AddInteractors(ID.INCUBATOR);
    }
}
