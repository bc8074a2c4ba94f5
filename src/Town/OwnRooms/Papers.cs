namespace Wuvi.OwnRooms;

/// <summary>A swatch. Wherever it is let go, it papers the room and is used up.</summary>
public abstract class IOPaper : IObject
{
    /// <summary>The whole wall or floor in this paper.</summary>
    public Sprite paper = null!;

    public abstract IEntity? SurfaceIn(CreatorSystemHandler room);

    public Sprite GetSprite() => paper;

    public override void OnReleased()
    {
        SurfaceIn(iSystem.creator)?.OnHandleInteractee(this);
        DestroySceneObject();
    }

    public override bool OnHoverEnter(IEntity interactor) => false;
}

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
