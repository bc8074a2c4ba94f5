namespace Wuvi.Kit.Tools;

/// <summary>How a tool is seen and heard at work: its clip "anim1", with tilt and particles, and a sound. "anim0" is rest.</summary>
public sealed class ToolAtWork : Component
{
    const float TrialSeconds = 1.2f;

    /// <summary>Heard while it works.</summary>
    [SoundKey] public string? sound;

    /// <summary>Whether its sound goes on until the tool stops.</summary>
    public bool isLoop = true;

    TimedTask? trial;

    /// <summary>Works for a moment, at nothing: the answer to a tap.</summary>
    public void TryOut()
    {
        Start();
        trial = Run(StopSoon());
    }

    public void Start()
    {
        trial?.Stop();
        Get<Animator>()?.Play("anim1");
        if (Get<IEntity>()!.GetISystem()!.Audio.GetAudioClip(sound) is { } clip)
            Node.GetOrAddComponent<AudioSource>().Play(clip, 1, isLoop);
    }

    public void Stop()
    {
        if (Get<Animator>() is { CurrentClip: "anim1" } animator) animator.Play("anim0");
        Get<AudioSource>()?.Stop();
    }

    Steps StopSoon()
    {
        try
        {
            yield return Wait.Seconds(TrialSeconds);
        }
        finally
        {
            Stop();
        }
    }
}
