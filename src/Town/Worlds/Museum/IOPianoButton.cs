namespace Wuvi.Worlds.Museum;

/// <summary>A key of the piano in the floor. Only the little finger plays it.</summary>
public sealed class IOPianoButton : IOTapTarget
{
    /// <summary>The note that the key plays.</summary>
    [SoundKey] public string musicNote = "";

    [Own] AudioSource audioSource = null!;

    public override void Init()
    {
        base.Init();
        (id, audioSource) = (ID.PIANO_BUTTON, Node.GetOrAddComponent<AudioSource>());
        audioSource.clip = iSystem.Audio.GetAudioClip(musicNote);
    }

    public void Sound()
    {
        audioSource.Play();
        Get<Animator>()?.RestartIfItHas("anim1");
    }

    /// <summary>The note rings out.</summary>
    public void LetGo() => audioSource.loop = false;
}
