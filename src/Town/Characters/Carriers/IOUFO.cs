namespace Wuvi.Characters.Carriers;

/// <summary>The flying saucer: a seat for one person, whose hips go to its rest point. It plays "anim1" meanwhile, else "anim0".</summary>
public sealed class IOUFO : IOChair
{
    /// <summary>Heard when somebody boards.</summary>
    [SoundKey] public string? sound;

    /// <summary>The rider's size.</summary>
    public float scaleLimit = 1;

    Animator anim => Node.GetAbove<Animator>()!;

    public override Aim Aim => Aim.None;

    public override void Init()
    {
        id = ID.UFO;
        sound = iSystem.Audio.GetAudioKey(sound);
        anim.Play("anim0");
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is not CharacterBehaviour { id: ID.CHARACTER } rider || !base.OnHandleInteractee(rider)) return false;
        rider.ShrinkInto(restPoint, "hips", scaleLimit);
        anim.Play("anim1");
        iSystem.Audio.PlayOneShot(sound);
        return true;
    }

    /// <summary>It hovers, so it has no foot for anything to land at.</summary>
    public override bool OnObstructInteractee(IObject interactee) => false;

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver is not CharacterBehaviour rider) return;
        var shrunk = rider.LocalScale;
        base.OnChildRemoved(rider);
        rider.GrowBack(shrunk);
        anim.Play("anim0");
        iSystem.Audio.Stop();
    }
}
