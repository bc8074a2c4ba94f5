using Wuvi.Palette;

namespace Wuvi.Characters.Picker;

/// <summary>
/// The music of those who dance and play in a scene. Their tunes are parts of one piece, so all begin again together when a new one
/// comes in. Each is heard once however many play it, and only near them.
/// </summary>
public sealed class Band : Component, IUpdates
{
    const float FadePerTick = 0.08f;

    readonly Links<Animator> players = new();
    [Own] readonly Dictionary<SoundClip, AudioSource> voices = [];
    TimedTask? countingIn;
    double begunAt, pickedAt;

    [field: Own]
    InteractiveSystem Scene => field ??= Node.GetAbove<InteractiveSystem>()!;

    /// <summary>A figure has begun a clip. A short sound of that clip is heard once.</summary>
    public void Join(Animator player)
    {
        if (!players.Contains(player)) players.Add(player);
        if (SoundOf(player) is { Recipe.Loop: false } cry) Scene.Audio.PlayOneShot(cry);
        if (TuneOf(player) == null) return;
        pickedAt = Stage.Time;
        FallIn(player);
    }

    public void Update()
    {
        int sounding = 0;
        foreach (var voice in voices.Values) sounding += voice.IsPlaying ? 1 : 0;
        foreach (var (tune, voice) in voices)
        {
            if (!voice.IsPlaying) continue;
            if (NearnessOf(tune) is { } nearness) voice.volume = float.Lerp(voice.volume, nearness / MathF.Sqrt(sounding), FadePerTick);
            else voice.Stop();
        }
        for (int i = 0; i < players.Count && countingIn is not { IsRunning: true }; i++)
            if (TuneOf(players[i]) is { } tune && voices.GetValueOrDefault(tune) is not { IsPlaying: true })
                countingIn = Run(CountIn(tune));
    }

    static SoundClip? SoundOf(Animator player) =>
        player is { IsLive: true, CurrentClip: { } clip } && player.Node.GetAbove<PaletteObject>() is not { inPalette: true }
            ? player.Get<Figure>()!.skeleton[clip].Sound
            : null;

    static SoundClip? TuneOf(Animator player) => SoundOf(player) is { Recipe.Loop: true } tune ? tune : null;

    /// <summary>1 in the view, 0 half a view beside it; none when nobody plays it.</summary>
    float? NearnessOf(SoundClip tune)
    {
        float? nearest = null;
        for (int i = 0; i < players.Count; i++)
        {
            if (TuneOf(players[i]) != tune) continue;
            float views = Math.Abs(players[i].Node.Position.X - Scene.CameraPosition.X) / Scene.cameraSize.X;
            nearest = Math.Max(nearest ?? 0, Math.Clamp(2 - 2 * views, 0, 1));
        }
        return nearest;
    }

    /// <summary>A tune that is still being synthesised would come in late.</summary>
    Steps CountIn(SoundClip tune)
    {
        Stage.Speaker?.Prepare(tune);
        var synthesis = Stage.InBackground(() => tune.Samples);
        yield return Wait.Until(() => synthesis.IsCompleted && !Stage.IsHurrying);
        if (!voices.ContainsKey(tune)) voices[tune] = Node.Add(new AudioSource { clip = tune, loop = true, volume = 0 });
        foreach (var voice in voices.Values.Where(voice => NearnessOf(voice.clip!) != null))
        {
            voice.Play();
            // Whoever a machine has dance later on does so to the machine's music.
            voice.SwitchedOnAt = pickedAt;
        }
        begunAt = Stage.Time;
        foreach (var player in players) FallIn(player);
    }

    void FallIn(Animator player)
    {
        if (TuneOf(player) is { } tune && voices.GetValueOrDefault(tune) is { IsPlaying: true })
            player.PlayFrom(player.CurrentClip!, (float)((Stage.Time - begunAt) / player.Length % 1));
    }
}
