namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>A state-variable filter of 12 dB an octave that stays calm while its frequency moves.</summary>
struct Resonator
{
    float bandState, lowState;
    float direct, integratedOnce, integratedTwice;

    /// <summary>Sets the frequency, given as tan(pi * hertz / rate), and the damping, which is 1 / q.</summary>
    public void Tune(float tangent, float damping)
    {
        direct = 1 / (1 + tangent * (tangent + damping));
        integratedOnce = tangent * direct;
        integratedTwice = tangent * integratedOnce;
    }

    /// <summary>What the filter leaves of the next sample: what is below its frequency, and what is near it.</summary>
    public (float Low, float Band) Next(float sample)
    {
        float input = sample - lowState;
        float band = direct * bandState + integratedOnce * input;
        float low = lowState + integratedOnce * bandState + integratedTwice * input;
        bandState = 2 * band - bandState;
        lowState = 2 * low - lowState;
        return (low, band);
    }
}
