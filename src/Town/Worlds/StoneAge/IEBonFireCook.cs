using Wuvi.Characters.Parts;
using Wuvi.Kit.Cooking;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.StoneAge;

/// <summary>A campfire. A tap lights it or puts it out, and a log makes it flare up.</summary>
public sealed class IEBonFireCook : IObject
{
    const float SecondsOfFlare = 3;

    /// <summary>The flames that fly up.</summary>
    [Own] public Particles particleEffect = null!;

    /// <summary>All that is seen only while it burns. Its clip "flare", if it has one, is played for a log.</summary>
    [Own] public Node parentParticle = null!;

    /// <summary>Heard as it flares up.</summary>
    [SoundKey] public string? fireSound;

    /// <summary>For how many seconds the flames fly and how large they are: while it flares, and otherwise.</summary>
    public float fireEmmissionRate = 1.6f, defaultFireEmmissionRate = 0.8f;

    TimedTask? flare;

    public override Aim Aim => Aim.Into;

    bool Burns => parentParticle.ActiveSelf;

    BonFire? Skewer => Node.GetBelow<BonFire>();

    public override void Init()
    {
        id = ID.BONFIRE;
        SetFlames(defaultFireEmmissionRate);
    }

    /// <summary>The tap also reaches what lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        parentParticle.Show(!Burns);
        PlaySound(Burns ? "fire-lights" : "fire-hisses");
        return false;
    }

    /// <summary>Food that falls into the flames goes onto the skewer.</summary>
    public override bool Suits(IObject thing) => thing is IOWoodLog || Skewer?.Suits(thing) == true;

    /// <summary>A log that comes back to its place beside the fire was not thrown in.</summary>
    public override bool Accepts(IObject thing) => thing is IOWoodLog ? Burns && thing.HeldAt != null : Skewer!.Accepts(thing);

    /// <summary>The skewer speaks for itself.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOWoodLog;

    protected override void Receive(IObject thing)
    {
        if (thing is not IOWoodLog)
        {
            Skewer!.OnHandleInteractee(thing);
            return;
        }
        this.Swallow(thing, MainCollider.Bounds.Centre);
        RunAnew(ref flare, FireTheWoodLog());
    }

    /// <summary>Whatever it does not take lands before it: behind the flames nobody would find it.</summary>
    public override bool Obstructs(IObject thing) => !thing.IsGrownCharacter && !thing.ReachesBelow(Bottom);

    public Steps FireTheWoodLog()
    {
        SetFlames(fireEmmissionRate);
        parentParticle.Get<Animator>()?.RestartIfItHas("flare");
        iSystem.Audio.PlayOneShot(fireSound);
        yield return Wait.Seconds(SecondsOfFlare);
        SetFlames(defaultFireEmmissionRate);
    }

    [Saved("burning")]
    bool IsBurning
    {
        get => Burns;
        set => parentParticle.Show(value);
    }

    void SetFlames(float rate) => (particleEffect.life, particleEffect.size) = (rate, new(rate, rate / 4));
}
