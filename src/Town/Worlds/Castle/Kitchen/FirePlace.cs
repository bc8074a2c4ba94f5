using Wuvi.Characters.Parts;
using Wuvi.Kit.Cooking;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>Burns wood, which it swallows. Its clip "anim1" flares up.</summary>
public sealed class FirePlace : IOTapTarget
{
    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.FIRE_PLACE;
    }

    public override bool Suits(IObject thing) => thing is IOWoodLog;

    /// <summary>It says no to food, which is not grilled here.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOWoodLog or IFood;

    /// <summary>A log that comes back to its place before the fire was not put in.</summary>
    public override bool Accepts(IObject thing) => thing.HeldAt != null;

    protected override void Receive(IObject thing)
    {
        this.Swallow(thing, MainCollider.Bounds.Centre);
        FlareUp();
    }

    /// <summary>It hiccups.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        FlareUp();
        return true;
    }

    void FlareUp() => Get<Animator>()?.RestartIfItHas("anim1");
}
