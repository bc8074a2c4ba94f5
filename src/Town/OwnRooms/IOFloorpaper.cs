namespace Wuvi.OwnRooms;

/// <summary>A roll that covers an own room's floor.</summary>
public sealed class IOFloorpaper : IOPaper
{
    public override void Init()
    {
        id = ID.FLOORPAPER;
        onReleaseFilter.AddInteractors(ID.FLOOR, ID.GROUND, ID.WALL);
    }

    public override IEntity? SurfaceIn(CreatorSystemHandler room) => room.skinnedFloor;
}
