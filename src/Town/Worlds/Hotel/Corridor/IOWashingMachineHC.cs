using Wuvi.Characters.Wearables.Clinic;
using Wuvi.Kit.Bath;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>
/// The door of a washing machine: shut on some laundry, it washes that and opens again. Opened earlier, it leaves the stains.
/// </summary>
public sealed class IOWashingMachineHC : IOAnimatedDoor
{
    const int Puffs = 9;

    /// <summary>The drum, which holds the laundry.</summary>
    [Own] public IOBasket basket = null!;

    /// <summary>The puff out of which the clean laundry comes.</summary>
    [Own] public Particles? poof;

    /// <summary>What a wash makes of a plaster.</summary>
    public Template paperPiece = null!;

    /// <summary>The drum turns in its clip "anim1" and stands in "anim0"; left out, nothing turns.</summary>
    [Own] public Animator? wheel;

    /// <summary>A sound that its clips' events can play.</summary>
    public AudioObject sound = new();

    /// <summary>Heard while it washes, and when it has done.</summary>
    [SoundKey] public string? machineSound, completionSound;

    [Own] AudioSource audioSc = null!;
    TimedTask? cor;

    bool HasWash => currentState == 0 && basket.Child.Count > 0;

    public override void Init()
    {
        base.Init();
        id = ID.WASHING_MACHINE;
        onReleaseFilter.AddInteractors(ID.STACKOBJECT, ID.TOWEL);
        audioSc = Node.Add<AudioSource>();
    }

    /// <summary>People are washed elsewhere.</summary>
    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) || thing.IsBeingPutInto(this);

    /// <summary>All of the machine shakes, for somebody may hide its door.</summary>
    public override void ShowRefusal() => Node.Parent!.SayNo();

    /// <summary>A wash that was left running begins again, and so does one that got in behind the shut door.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (HasWash && cor is not { IsRunning: true }) cor = Run(Wash());
    }

    /// <summary>What lies behind it is offered the tap as well.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        int before = currentState;
        base.OnTap(point, pointerId);
        if (currentState == before) return false;
        cor?.Stop();
        if (HasWash) cor = Run(Wash());
        return false;
    }

    public void EnableSound() => sound.PlayOn(audioSc, iSystem.Audio);

    public void DisableSound() => audioSc.Stop();

    Steps Wash()
    {
        iSystem.Audio.PlayInLoop(machineSound);
        wheel?.Play("anim1");
        try
        {
            yield return Wait.Seconds(1);
            // Also what lies in a laundry basket in there.
            foreach (var thing in basket.Child.SelectMany(held => held.Node.GetAllBelow<IObject>()).ToList()) Clean(thing);
            yield return Wait.Seconds(1);
        }
        finally
        {
            wheel?.Play("anim0");
            iSystem.Audio.StopInLoopSound();
        }
        base.OnTap(MainCollider.Bounds.Centre, -1);
        iSystem.Audio.PlayOneShot(completionSound);
        poof?.Burst(Puffs);
    }

    void Clean(IObject thing)
    {
        (thing as ILaundry)?.GetClean();
        if (thing is not IOPlasterBandage plaster) return;
        var paper = this.Produce(paperPiece, plaster.Position);
        plaster.SetParent(null);
        plaster.DestroySceneObject();
        basket.OnHandleInteractee(paper);
    }
}
