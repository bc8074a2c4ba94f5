namespace Wuvi.Characters.Carriers;

/// <summary>The flying saucer: a seat for one person, whose hips go to its rest point. It plays "anim1" meanwhile, else "anim0".</summary>
public sealed class IOUFO : IOChair
{
    /// <summary>Heard when somebody boards.</summary>
    [SoundKey] public string? sound;

    /// <summary>How large its rider is drawn; 1 is their own size.</summary>
    public float scaleLimit = 1;

    Animator anim => Node.GetAbove<Animator>()!;

    public override Aim Aim => Aim.None;

    public override void Init()
    {
        id = ID.UFO;
        anim.Play("anim0");
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour { id: ID.CHARACTER };

    public override bool SeemsToTake(IObject thing) => false;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        ((CharacterBehaviour)thing).ShrinkInto(restPoint, "hips", scaleLimit);
        anim.Play("anim1");
        iSystem.Audio.PlayOneShot(sound);
    }

    /// <summary>It hovers, so it has no foot for anything to land at.</summary>
    public override bool Obstructs(IObject thing) => false;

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
