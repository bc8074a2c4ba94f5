namespace Wuvi.OwnRooms;

/// <summary>A roll that papers an own room's wall.</summary>
public sealed class IOWallpaper : IOPaper
{
    public override void Init()
    {
        id = ID.WALLPAPER;
        onReleaseFilter.AddInteractors(ID.WALL, ID.GROUND);
    }

    public override IEntity? SurfaceIn(CreatorSystemHandler room) => room.skinnedWall;
}
