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
