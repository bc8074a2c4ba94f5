using Wuvi.Kit.Flying;
using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Kit.Seats;

/// <summary>A seat that moves and hums as long as somebody sits on it: it plays "anim1", and "anim0" when it is free.</summary>
public class IOAnimatedChair : IOChair
{
    /// <summary>What moves; left out, the chair itself.</summary>
    [Own] public Animator? anim;

    /// <summary>Heard when somebody sits down, or in a loop until they leave.</summary>
    public AudioObject VibrationSound = new() { volume = SoundManager.BelowTheTune };

    /// <summary>What the rider moves with. Without it the chair takes nobody.</summary>
    [Own] public Node? parent_Transform;

    /// <summary>Takes off with whoever sits down.</summary>
    [Own] public IODrone? drone;

    /// <summary>It moves for the tiny hidden people, too.</summary>
    public bool handleMiniCharacter;

    [Own] AudioSource? audioS;
    SoundClip? _vibrationClip;

    /// <summary>It carries its rider.</summary>
    protected bool charpresent => ISChild();

    public override void Init()
    {
        base.Init();
        anim ??= animator;
        // Its own clips say all that there is to say.
        if (animator?.Has("chair occupied") == false) animator = null;
        if (VibrationSound.loop)
        {
            audioS = Node.Add<AudioSource>();
            _vibrationClip = iSystem.Audio.GetAudioClip(VibrationSound.Key);
        }
        OnObjectAdded += rider => rider.TakeAlong(this, parent_Transform);
        OnObjectRemoved += ComeToRest;
    }

    /// <summary>Whoever it cannot carry is refused before they have sat down.</summary>
    public override bool Accepts(IObject thing) => parent_Transform != null && base.Accepts(thing);

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        drone?.StartDrone();
    }

    /// <summary>Whoever is found there again is still being shaken, but has landed since.</summary>
    public override void PutBack(IObject thing)
    {
        base.Receive(thing);
        if (thing.IsCharacter || (handleMiniCharacter && thing is HiddenCharacter)) anim?.Play("anim1");
        VibratingSound();
    }

    public void VibratingSound()
    {
        if (!VibrationSound.loop) iSystem.Audio.PlayOneShot(VibrationSound.Key);
        else if (audioS != null && _vibrationClip != null) audioS.Play(_vibrationClip, VibrationSound.volume, VibrationSound.loop);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(anim), anim ?? Get<Animator>(), "anim0", "anim1");
    }

    void ComeToRest()
    {
        anim?.Play("anim0");
        audioS?.Stop();
    }
}

static class Riders
{
    /// <summary>One who has arrived on a seat moves with a part of it from then on. The seat still has them.</summary>
    public static void TakeAlong(this IObject rider, IOChair seat, Node? part)
    {
        if (part != null && rider.Parent == seat && rider.Node.Parent != part) rider.Node.SetParent(part);
    }
}
