namespace Wuvi.Kit.Media;

/// <summary>
/// The rooms' quiet music. It lives for the whole run, so two rooms that ask for the same tune share it without a break.
/// While anything else makes music, a radio or the boards, it steps back.
/// </summary>
public sealed class BackGroundSoundPlayer : Component, IUpdates
{
    const string OwnTemplate = "kit/background-sound-player";

    /// <summary>At its full volume it is still softer than a radio.</summary>
    const float Quiet = 0.7f;

    [field: Own]
    AudioSource audioSource => field ??= Get<AudioSource>()!;

    public static BackGroundSoundPlayer Instance => Stage.Current.Overlay.First<BackGroundSoundPlayer>()
        ?? AssetLoader.instance.LoadAssetByGUID<Template>(OwnTemplate)!.Instantiate(Stage.Current.Overlay).Get<BackGroundSoundPlayer>()!;

    /// <summary>Another tune begins, softly; the same one goes on. None is silence.</summary>
    public void setClip(SoundClip? clip, float volume)
    {
        audioSource.volume = volume * Quiet;
        if (audioSource.clip == clip) return;
        audioSource.Stop();
        audioSource.clip = clip;
        audioSource.Play();
        audioSource.Hush();
    }

    public void Update() => audioSource.StepBack(isUnheard: Town.Current.Scene is { Conductor.HasMusic: true } || IsMusicOnBoards());

    bool IsMusicOnBoards()
    {
        foreach (var other in Stage.Overlay.All<AudioSource>())
            if (other != audioSource && other.volume > 0 && Conductor.IsPlayingMusic(other)) return true;
        return false;
    }
}
