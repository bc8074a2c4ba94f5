namespace Wuvi.Kit.Holders;

/// <summary>A picture in its frame: hung anywhere on the wall while a room is furnished, and fixed while it is played in.</summary>
public sealed class IOPictureFrame : IObject, IHangsAnywhere
{
    public override bool IsAloft => true;

    public override void Init()
    {
        id = ID.PICTURE_FRAME;
        onReleaseFilter.AddInteractors(ID.WALL, ID.GROUND, ID.TRASH);
    }

    public override void InitInPlayMode() => isStatic = true;

    public override void InitInCreateMode() => isStatic = false;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override IObject? OnPointerUp(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerUp(point, pointerId);
}
