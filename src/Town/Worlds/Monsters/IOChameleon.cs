using Wuvi.Worlds.Monsters.Kitchen;

namespace Wuvi.Worlds.Monsters;

/// <summary>A chameleon, which eats whatever it is given, and looks like it.</summary>
public sealed class IOChameleon : IOMixerColored
{
    const float EatingSeconds = 1;

    /// <summary>Heard as it eats.</summary>
    [SoundKey] public string? eatingClip = "eating";

    /// <summary>Seen for as long as it eats; may be left out.</summary>
    [Own] public Node? eatingAnimation;

    TimedTask? eating;

    public override void Init()
    {
        base.Init();
        eatingAnimation?.Show(false);
    }

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        iSystem.Audio.PlayOneShot(eatingClip);
        RunAnew(ref eating, EatAnimation());
    }

    Steps EatAnimation()
    {
        eatingAnimation?.Show(true);
        try
        {
            yield return Wait.Seconds(EatingSeconds);
        }
        finally
        {
            eatingAnimation?.Show(false);
        }
    }
}
