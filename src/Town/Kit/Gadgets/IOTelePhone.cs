using Wuvi.Characters.Parts;
using Wuvi.Kit.Paths;

namespace Wuvi.Kit.Gadgets;

/// <summary>
/// The receiver of a telephone. It reaches as far as its cord, talks at a mouth or in a hand, and springs back when it is let go.
/// </summary>
public sealed class IOTelePhone : ICordedObject
{
    const string Voice = "phone voice 1";

    /// <summary>The reach of the cord: a node of the telephone.</summary>
    [Own] public Collider? phoneArea;

    /// <summary>What it lies on.</summary>
    [Own] public IOTelePhoneBase telePhoneBase = null!;

    /// <summary>The voices at the other end, one of which is heard at a time.</summary>
    [SoundKey] public List<string> talkSound = [Voice];

    /// <summary>Heard when it is lifted, and when it is back.</summary>
    [SoundKey] public string? pickSound = "phone reciever pick up", dropSound = "phone reciever keeping back";

    TimedTask? talking;

    protected override Collider? Area => phoneArea;

    public override void Init()
    {
        base.Init();
        id = ID.TELEPHONE;
        onReleaseFilter.AddInteractors(ID.TELEPHONEBASE, ID.CHARACTER_MOUTH);
    }

    public override void PlayPickSound() => iSystem.Audio.PlayOneShot(pickSound);

    public override void PlayGroundHitSound() => iSystem.Audio.PlayOneShot(dropSound);

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is CharacterMouth) Talk();
        return base.OnHoverEnter(interactor);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (Parent is CharacterHand) Talk();
    }

    protected override bool HoversByFinger(IEntity entity) => entity is CharacterMouth;

    /// <summary>One voice after the other.</summary>
    void Talk()
    {
        if (talking is not { IsRunning: true }) talking = Run(Talking(talkSound.GetRandomElement()));
    }

    Steps Talking(string voice)
    {
        var clip = iSystem.Audio.GetAudioClip(voice, Voice);
        iSystem.Audio.PlayOneShot(clip);
        yield return Wait.Seconds(clip?.Seconds ?? 1);
    }
}
