namespace Wuvi.Kit.Photos;

/// <summary>A camera without a viewfinder: each tap takes a picture of whatever is behind it.</summary>
public class IOSimpleCamera : IOCamera
{
    const string defaultClick = "camera click";

    /// <summary>Heard at each picture.</summary>
    [SoundKey] public string? cameraClickSound = defaultClick;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!PressShutter()) return true;
        iSystem.Audio.PlayOneShot(cameraClickSound);
        OnPictureTaken();
        return true;
    }

    /// <summary>For kinds that do something at each picture.</summary>
    protected virtual void OnPictureTaken() { }
}
