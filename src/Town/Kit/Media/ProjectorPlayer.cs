using Wuvi.Kit.Gadgets;

namespace Wuvi.Kit.Media;

/// <summary>A film that a <see cref="ProjectorPlayer"/> has.</summary>
[Settings]
public sealed class ClipInfo
{
    /// <summary>What discs call it.</summary>
    public ClipID clipID;

    /// <summary>A template with a <see cref="Video"/>, drawn around the middle of the screen.</summary>
    public Template clip = null!;
}

/// <summary>A screen for films. Discs are played on it, over and over, for as long as they lie in a shut tray.</summary>
public sealed class ProjectorPlayer : Component
{
    /// <summary>The films that it can show, by the discs that bring them.</summary>
    public List<ClipInfo> clipInfos = [];

    /// <summary>The middle of the screen.</summary>
    [Own] public Node image = null!;

    /// <summary>The edge of the screen.</summary>
    [Own] public SpriteMask mask = null!;

    /// <summary>The set whose screen it is. A film switches its channel off, and its next channel ends the film.</summary>
    [Own] public IOTV? television;

    Template? currentClip;
    [Own] Video? videoPlayer;

    public bool IsPlaying => videoPlayer is { IsDestroyed: false };

    public void PlayVideo(ClipID id)
    {
        currentClip = clipInfos.Find(info => info.clipID == id)?.clip ?? currentClip;
        StopVideo();
        if (currentClip == null) return;
        television?.SwitchOff();
        var film = currentClip.Instantiate(image, image.Position);
        foreach (var part in film.GetAllBelow<Renderer>(includeInactive: true)) part.mask = mask;
        videoPlayer = film.GetBelow<Video>()!;
        videoPlayer.Ended += videoPlayer.Play;
        videoPlayer.Play();
    }

    public void StopVideo()
    {
        videoPlayer?.Node.Destroy();
        videoPlayer = null;
    }

    protected override void Awake() => television?.OnTapped += () =>
    {
        if (television.CurrentState != 0) StopVideo();
    };
}
