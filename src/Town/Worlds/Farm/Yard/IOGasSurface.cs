using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Farm.Yard;

/// <summary>A stove that a tap lights and puts out. While it is out, its pans take nothing.</summary>
public sealed class IOGasSurface : IOSimple, IRunsUntilStopped
{
    /// <summary>The flames under the pans.</summary>
    [Own] public List<Node> GasSparks = [];

    /// <summary>The pans and the cauldron on it.</summary>
    [Own] public List<IObject> vesselobjects = [];

    /// <summary>Heard when it is lit, and when it goes out.</summary>
    [SoundKey] public string? lightSound, outSound;

    public bool isGasOn { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.FOOD_COOKER;
        foreach (var pan in vesselobjects.OfType<IOFoodCooker>()) pan.IsCold = true;
    }

    /// <summary>What was in the pans has to find its place before they are locked.</summary>
    public override void OnRoomReady() => Turn(isGasOn);

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Turn(!isGasOn);
        iSystem.Audio.PlayOneShot(isGasOn ? lightSound : outSound);
        Squash();
        return false;
    }

    /// <summary>Food that is let go over a cold pan is told so.</summary>
    public override bool SeemsToTake(IObject thing) => !isGasOn && thing is IOEatable;

    /// <summary>The no comes from the knob: that is what the food waits for.</summary>
    public override void ShowRefusal()
    {
        base.ShowRefusal();
        Get<Animator>()?.RestartIfItHas("wantsTap");
    }

    public void Stop() => Turn(false);

    void Turn(bool on)
    {
        isGasOn = on;
        foreach (var vessel in vesselobjects)
        {
            if (vessel is IOFoodCooker pan)
            {
                pan.IsCold = !on;
                pan.FollowFire();
            }
            else if (!on) (vessel as IOColdron)?.StopCooking();
            vessel.ToggleAllColliders(on);
        }
        foreach (var flame in GasSparks) flame.Show(on);
    }
}
