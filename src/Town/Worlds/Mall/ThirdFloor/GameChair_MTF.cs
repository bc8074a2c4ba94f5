using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>A ride for a coin: it plays "anim1" for a while, and "anim0" at rest. A coin during a ride makes that longer.</summary>
public sealed class GameChair_MTF : IOTapTarget
{
    /// <summary>Where a coin goes in, and where it slides to.</summary>
    [Own] public Node placePos = null!, Tarpos = null!;

    /// <summary>How long a ride lasts.</summary>
    public float durationForAnim = 8;

    [Own] Animator? thisAnim;
    TimedTask? ride;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.COINSLOT, true);
        thisAnim = Get<Animator>();
    }

    /// <summary>A tap shows that it wants a coin.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (ride is { IsRunning: true }) return false;
        thisAnim?.RestartIfItHas("wish");
        return true;
    }

    public override bool Suits(IObject thing) => thing is IOGameCoin;

    public override bool Accepts(IObject thing) => thing.IsThere();

    protected override void Receive(IObject thing)
    {
        this.TakeCoin(thing, placePos, Tarpos);
        RunAnew(ref ride, Ride());
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(thisAnim), Get<Animator>(), "anim0", "anim1");
    }

    Steps Ride()
    {
        thisAnim?.Play("anim1");
        yield return Wait.Seconds(durationForAnim);
        thisAnim?.Play("anim0");
    }
}
