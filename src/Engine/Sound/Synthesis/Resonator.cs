namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>A state-variable filter of 12 dB an octave that stays calm while its frequency moves.</summary>
struct Resonator
{
    float bandState;
    float lowState;
    float direct;
    float integratedOnce;
    float integratedTwice;

    /// <summary>Sets the frequency, given as tan(pi * hertz / rate), and the damping, which is 1 / q.</summary>
    public void Tune(float tangent, float damping)
    {
        direct = 1 / (1 + tangent * (tangent + damping));
        integratedOnce = tangent * direct;
        integratedTwice = tangent * integratedOnce;
    }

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
