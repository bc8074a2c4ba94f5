namespace Wuvi.Kit.Media;

/// <summary>Goes with the music of its scene: a beat is wherever that becomes louder or softer than <see cref="bias"/>.</summary>
public abstract class AudioSyncer : Component, IUpdates
{
    /// <summary>What counts as loud, as <see cref="AudioSpectrum"/> measures it.</summary>
    public float bias = 3;

    /// <summary>The fewest seconds between two beats.</summary>
    public float timeStep = 0.15f;

    [Own] AudioSpectrum ears = null!;
    float m_audioValue, m_timer;

    protected bool IsLoud => m_audioValue > bias;

    void IUpdates.Update() => OnUpdate();

    protected virtual void OnBeat() => m_timer = 0;

    protected virtual void OnUpdate()
    {
        bool wasLoud = IsLoud;
        m_audioValue = ears.spectrumValue;
        if (IsLoud != wasLoud && m_timer > timeStep) OnBeat();
        m_timer += Stage.TickSeconds;
    }

    protected override void Awake() => ears = AudioSpectrum.Of(Node.GetAbove<InteractiveSystem>()!);
}
