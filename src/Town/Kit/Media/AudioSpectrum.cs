namespace Wuvi.Kit.Media;

/// <summary>Listens to all that is heard in its scene, for lights and sparks that go with the music.</summary>
public sealed class AudioSpectrum : Component, IUpdates
{
    const float Scale = 100;

    [Own] InteractiveSystem iSystem = null!;

    /// <summary>How loud the lowest notes are at this moment: 0 is silence, music has some 5.</summary>
    public float spectrumValue { get; private set; }

    /// <summary>The scene's one pair of ears, made if there is none.</summary>
    public static AudioSpectrum Of(InteractiveSystem scene) => scene.Get<AudioSpectrum>() ?? scene.Node.Add<AudioSpectrum>();

    public void Update()
    {
        float level = 0;
        foreach (var source in iSystem.Node.All<AudioSource>()) level += source.LowestBand;
        spectrumValue = level * Scale;
    }

    protected override void Awake() => iSystem = Node.GetAbove<InteractiveSystem>()!;
}
