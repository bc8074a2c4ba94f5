namespace Wuvi.Worlds.Apartment.Weather;

/// <summary>A storm: the whole balcony shakes with it.</summary>
public sealed class IOPanelItemStorm : IOPanelItemParticleEffect
{
    /// <summary>How much it shakes, up to 1.</summary>
    public float earthquakeMagnitude = 0.5f;

    protected override void OnParticleEffectBegin() => iSystem.EarthQuake(animTime, earthquakeMagnitude);
}
