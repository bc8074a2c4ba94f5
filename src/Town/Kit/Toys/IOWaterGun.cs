using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Toys;

/// <summary>A water gun, which sprays for as long as somebody holds it, away from the hand.</summary>
public sealed class IOWaterGun : IOSimple, IActsInHand
{
    /// <summary>The jet of water.</summary>
    [Own] public Particles watereffect = null!;

    /// <summary>Heard as it begins.</summary>
    [SoundKey] public string? waterSound;

    public override void Init()
    {
        base.Init();
        id = ID.WATERGUN;
        watereffect.playing = false;
    }

    public void TriggerOnParticleEffect(bool isLeftHand)
    {
        iSystem.Audio.PlayOneShot(waterSound);
        LocalScaleLerped = new(isLeftHand ? -1 : 1, 1);
        watereffect.playing = true;
    }

    public void TriggerOffParticleEffect() => watereffect.playing = false;

    void IActsInHand.OnTaken(CharacterHand hand) => TriggerOnParticleEffect(hand.isLeftHand);

    void IActsInHand.OnLeft(CharacterHand hand) => TriggerOffParticleEffect();
}
