namespace Wuvi.Worlds.Garden;

/// <summary>A picture that belongs on the door of a <see cref="IOHiddenShelf"/>.</summary>
public sealed class IOPhotoFrame : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.PHOTO_FRAME;
        onReleaseFilter.AddInteractors(ID.HIDDEN_SHELF);
    }
}
