namespace Wuvi.Kit.Photos;

/// <summary>A print that shows a stored picture. Thrown away, it stays away and the cameras may take one more.</summary>
public sealed class IOPhoto : IOSimple
{
    const float PixelsPerUnit = 150;

    /// <summary>What shows the picture; its own sprite stays when the file is lost.</summary>
    [Own] public SpriteRenderer photo = null!;

    /// <summary>The picture's file in the storage folder.</summary>
    public string photoUrl { get; private set; } = "";

    public override void Init()
    {
        base.Init();
        (id, respawnable) = (ID.XRAYPRINT, false);
        onReleaseFilter.AddInteractors(ID.XRAYBOARD);
    }

    public void Show(string file)
    {
        var picture = StoredPictures.Read(photoUrl = file, PixelsPerUnit);
        if (picture == null) Log.Warning("image load failed");
        else Log.Info($"Image load success: {file}");
        photo.sprite = picture ?? photo.sprite;
    }

    public override void DestroySceneObject()
    {
        base.DestroySceneObject();
        if (photoUrl.EndsWith("SavedScreen.png", StringComparison.Ordinal)) StorageManager.Delete(photoUrl);
        iSystem.RaiseDump();
    }

    [Saved("spritePath")]
    string Picture
    {
        get => photoUrl;
        set => Show(value);
    }
}
