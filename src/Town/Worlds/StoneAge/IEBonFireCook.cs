using Wuvi.Characters.Parts;
using Wuvi.Kit.Cooking;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.StoneAge;

/// <summary>A campfire. A tap lights it or puts it out, and a log makes it flare up.</summary>
public sealed class IEBonFireCook : IObject
{
    const float SecondsOfFlare = 3;
    const string BurningKey = "burning";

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

    public override void Init()
    {
        id = ID.BONFIRE;
        fireSound = iSystem.Audio.GetAudioKey(fireSound);
        SetFlames(defaultFireEmmissionRate);
    }

    /// <summary>The tap also reaches what lies behind.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        parentParticle.Show(!Burns);
        PlaySound(Burns ? "fire-lights" : "fire-hisses");
        return false;
    }

    public override bool SeemsToTake(IObject thing) => thing is IOWoodLog;

    /// <summary>Food that falls into the flames goes onto the skewer. A log that comes back to its place beside the fire was not thrown in.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is IFood) return Node.GetBelow<BonFire>()?.OnHandleInteractee(interactee) == true;
        if (!Burns || interactee is not IOWoodLog { HeldAt: not null } log) return false;
        this.Swallow(log, MainCollider.Bounds.Centre);
        flare?.Stop();
        flare = Run(FireTheWoodLog());
        return true;
    }

    /// <summary>Whatever it does not take lands before it: behind the flames nobody would find it.</summary>
    public override bool OnObstructInteractee(IObject interactee) => !interactee.IsGrownCharacter && this.SendInFront(interactee);

    public Steps FireTheWoodLog()
    {
        SetFlames(fireEmmissionRate);
        parentParticle.Get<Animator>()?.RestartIfItHas("flare");
        iSystem.Audio.PlayOneShot(fireSound);
        yield return Wait.Seconds(SecondsOfFlare);
        SetFlames(defaultFireEmmissionRate);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node[BurningKey] = Burns;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry(BurningKey) != null) parentParticle.Show(node.Flag(BurningKey));
    }

    void SetFlames(float rate) => (particleEffect.life, particleEffect.size) = (rate, new(rate, rate / 4));
}
