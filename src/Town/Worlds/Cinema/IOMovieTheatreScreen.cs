using Wuvi.Kit.Light;

namespace Wuvi.Worlds.Cinema;

/// <summary>The big screen. At every visit it draws some films and shows them in turn; a tap goes on to the next.</summary>
public sealed class IOMovieTheatreScreen : IOTapTarget, IStartsAnew, IHasNeeds
{
    /// <summary>How far to the side of the view it is still as loud as before it, and how far aside it cannot be heard.</summary>
    const float NearbyWay = 12, SilentWay = 21;

    /// <summary>How near to the screen the view is in the hall.</summary>
    const float InHall = 9;

    static readonly Tint Dusk = Tint.Parse("#6E5C9C")!.Value;

    /// <summary>The projector that shows the films.</summary>
    [Own] public VideoPlayer videoPlayer = null!;

    /// <summary>Seen while a film is threaded.</summary>
    [Own] public Node loadingPanel = null!;

    /// <summary>How many films are drawn for a visit.</summary>
    public int clipsToBeLoaded = 2;

    /// <summary>The GUIDs of all films: templates with a <see cref="Video"/>.</summary>
    public string[] videoPaths = [];

    /// <summary>How loud the films are, from 0 to 1.</summary>
    public float volume = 1;

    [Own] readonly List<Video> _videoClips = [];
    [Own] AudioSource _movieAudioSource = null!;
    TimedTask? playing;
    int _currentClip;

    public void AddTo(Needs needs) => Array.ForEach(videoPaths, needs.AddByGuid);

    public override void Init()
    {
        (id, isStatic) = (ID.MOVIETHEATRESCREEN, true);
        loadingPanel.Show(false);
        if (videoPaths.Length == 0)
        {
            Log.Info("Path list is empty");
            return;
        }
        LoadClips([.. videoPaths]);
        _movieAudioSource = Node.GetOrAddComponent<AudioSource>();
        _movieAudioSource.volume = volume;
        videoPlayer.SetTargetAudioSource(_movieAudioSource);
        PlayNextClip();
    }

    /// <summary>In the foyer nobody hears it. In the hall the lights go down for whoever has sat down.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        float way = Math.Abs(iSystem.CameraPosition.X - Position.X);
        _movieAudioSource?.volume = volume * Math.Clamp((SilentWay - way) / (SilentWay - NearbyWay), 0, 1);
        bool isShow = way < InHall && iSystem.Node.All<IOMovieTheatreChair>().Any(seat => seat.ISChild());
        var light = Nightfall.Over(iSystem);
        if (isShow && !light.IsNight) light.TurnToNight(Dusk, atOnce: false);
        else if (!isShow && light.IsNight) light.TurnToDay(atOnce: false);
    }

    public void PlayNextClip()
    {
        if (_videoClips.Count == 0)
        {
            Log.Error("No video clips found");
            return;
        }
        var next = _videoClips[(_currentClip + 1) % _videoClips.Count];
        if (next == videoPlayer.clip) return;
        videoPlayer.clip = next;
        _currentClip++;
        videoPlayer.Prepare();
        RunAnew(ref playing, PlayClip(next));
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        _movieAudioSource?.SwitchedOnAt = Stage.Time;
        PlayNextClip();
        return true;
    }

    void LoadClips(List<string> paths)
    {
        while (_videoClips.Count < clipsToBeLoaded)
        {
            if (paths.Count == 0)
            {
                Log.Info("All Video Clips have been loaded");
                return;
            }
            string path = paths[Stage.Random.Next(paths.Count)];
            paths.Remove(path);
            if (AssetLoader.instance.LoadAssetByGUID<Template>(path) is { } film && videoPlayer.Load(film) is { } clip)
                _videoClips.Add(clip);
            else Log.Error($"\"{path}\" Not Found \n Check Resources for the Video Clip");
        }
    }

    Steps PlayClip(Video clip)
    {
        loadingPanel.Show(true);
        while (!videoPlayer.isPrepared) yield return Wait.Frame;
        loadingPanel.Show(false);
        videoPlayer.Play();
        if (!videoPlayer.isPlaying)
        {
            Log.Error($"{clip.Name} is faulty removing from current clips section");
            _videoClips.Remove(clip);
        }
        while (videoPlayer.isPlaying) yield return Wait.Frame;
        // The next film stops whatever runs, and this is at its end.
        playing = null;
        PlayNextClip();
    }
}
