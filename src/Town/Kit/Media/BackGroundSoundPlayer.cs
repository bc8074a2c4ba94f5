namespace Wuvi.Kit.Media;

/// <summary>
/// The rooms' quiet music. It lives for the whole run, so two rooms that ask for the same tune share it without a break.
/// While anything else makes music, a radio or the boards, it steps back.
/// </summary>
public sealed class BackGroundSoundPlayer : Component, IUpdates
{
    const string OwnTemplate = "kit/background-sound-player";
    const float SecondsToStepBack = 0.6f, SecondsToReturn = 2;

    float volume, presence;

    [field: Own]
    AudioSource audioSource => field ??= Get<AudioSource>()!;

    public static BackGroundSoundPlayer Instance => Stage.Current.Overlay.First<BackGroundSoundPlayer>()
        ?? AssetLoader.instance.LoadAssetByGUID<Template>(OwnTemplate)!.Instantiate(Stage.Current.Overlay).Get<BackGroundSoundPlayer>()!;

    /// <summary>Another tune begins, softly; the same one goes on. None is silence.</summary>
    public void setClip(SoundClip? clip, float volume)
    {
        if (audioSource.clip != clip)
        {
            audioSource.Stop();
            audioSource.clip = clip;
            presence = 0;
            audioSource.Play();
        }
        this.volume = volume;
        audioSource.volume = volume * presence;
    }

    public void Update()
    {
        bool stepsBack = IsMusicIn(Stage.Root) || IsMusicIn(Stage.Overlay);
        presence = Math.Clamp(presence + Stage.TickSeconds / (stepsBack ? -SecondsToStepBack : SecondsToReturn), 0, 1);
        audioSource.volume = volume * presence;
    }

    bool IsMusicIn(Node tree)
    {
        foreach (var other in tree.All<AudioSource>())
            if (other != audioSource && other is { volume: > 0, clip.Recipe.Level.Name: "music", IsPlaying: true }) return true;
        return false;
    }
}
