namespace Wuvi.Creator;

/// <summary>Lets a clip's events play sounds where no entity is.</summary>
public sealed class SoundTrigger : Component
{
    [Own] AudioSource player = null!;

    /// <param name="clip">A sound's key.</param>
    public void PlaySoundClip(string clip)
    {
        if (AssetLoader.instance.LoadAssetByName<SoundClip>(clip) is { } sound) player.Play(sound, 1, endlessly: false);
    }

    protected override void Awake() => player = Node.GetOrAddComponent<AudioSource>();
}
