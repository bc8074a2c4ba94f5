/*
 * Switches its particle systems on, lets them emit for animTime seconds, then waits for the last
 * particle to vanish before hiding the weather. Subclasses add to this through the two hooks
 * around the run.
 */
namespace Wuvi.Worlds.Apartment.Weather;

/// <summary>Lets its particles fly for a while: fireworks.</summary>
public class IOPanelItemParticleEffect : IOPanelItem
{
    /// <summary>For how many seconds.</summary>
    public float animTime = 7;

    [Own] List<Particles> _particleSystems = [];

    public override void Init()
    {
        base.Init();
        _particleSystems = Node.GetAllBelow<Particles>(includeInactive: true);
    }

    /// <summary>
    /// Clears particles in flight at once; a run cut short here does not reach OnParticleEffectEnd.
    /// </summary>
    public override void Stop()
    {
        base.Stop();
        foreach (var particles in _particleSystems) particles.Clear();
    }

    protected override Steps PlayAnim()
    {
        parentObject!.Show(true);
        foreach (var particles in _particleSystems) particles.playing = true;
        OnParticleEffectBegin();
        yield return Wait.Seconds(animTime);
        foreach (var particles in _particleSystems) particles.playing = false;
        // Hiding earlier would cut off particles in flight, so the run lasts longer than animTime.
        yield return Wait.Until(() => _particleSystems.TrueForAll(particles => particles.Count == 0));
        OnParticleEffectEnd();
        parentObject.SetActive(false);
    }

    protected virtual void OnParticleEffectBegin() { }

    protected virtual void OnParticleEffectEnd() { }
}
