namespace Wuvi.Kit.Bath;

/// <summary>The door of a washing machine: it washes whatever is in the drum from when it is shut until it is opened again.</summary>
public sealed class WashingMachine : IOAnimatedDoor
{
    const float Foaming = 3, Settling = 1;

    /// <summary>The drum turns in its clip "anim1" and stands in "anim0".</summary>
    [Own] public Animator wheel = null!;

    /// <summary>What is in the drum.</summary>
    [Own] public IOBasket basket = null!;

    /// <summary>The foam that comes out while it washes.</summary>
    [Own] public Particles foam = null!;

    /// <summary>Heard while it washes.</summary>
    public AudioObject sound = new();

    [Own] AudioSource audioSc = null!;
    TimedTask? cor;

    public override void Init()
    {
        base.Init();
        id = ID.WASHING_MACHINE;
        audioSc = Node.Add<AudioSource>();
        foam.playing = false;
    }

    /// <summary>A wash that the child has left running is still running.</summary>
    public override void OnRoomReady()
    {
        if (HasWash) Wash();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        int before = currentState;
        bool isTaken = base.OnTap(point, pointerId);
        // Shut again with nothing in it, it still comes to rest.
        if (currentState == before || (currentState == 0 && !HasWash)) return isTaken;
        cor?.Stop();
        if (currentState == 1)
        {
            if (wheel.CurrentClip == "anim1")
                foreach (var laundry in basket.Child.SelectMany(held => held.Node.GetAllBelow<ILaundry>()).ToList()) laundry.GetClean();
            wheel.Play("anim0");
            cor = Run(StopParticleSystem());
        }
        else cor = Run(WashClothes());
        return isTaken;
    }

    bool HasWash => currentState == 0 && basket.Child.Any();

    Steps WashClothes()
    {
        yield return Wait.Seconds(1);
        Wash();
    }

    void Wash()
    {
        sound.PlayOn(audioSc, iSystem.Audio);
        wheel.Play("anim1");
        (foam.rate, foam.playing) = (Foaming, true);
    }

    Steps StopParticleSystem()
    {
        foam.rate = Settling;
        yield return Wait.Seconds(1);
        foam.playing = false;
        audioSc.Stop();
    }
}
