using Wuvi.Kit.Machines;
using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>A milk tank. For each can that has been emptied into it, it sends a bottle down its belt.</summary>
public sealed class MilkTank : IObject
{
    const int MostOwed = 8;
    const float SecondsToFill = 3, SecondsToCap = 0.5f;

    /// <summary>The belt down which the bottles ride.</summary>
    [Own] public IOPath pathToFollow = null!;

    /// <summary>Plays "anim1" while it works, and "anim0" at rest.</summary>
    [Own] public Animator? conveyorAnimation;

    /// <summary>The bottle that it gives for a can.</summary>
    public Template bottles = null!;

    /// <summary>Stands at the end of the belt.</summary>
    [Own] public IObject? basket;

    /// <summary>The end of its hose.</summary>
    [Own] public PipeNozzle? nozzle;

    /// <summary>The place under the hose: a full can that is put there gets it by itself.</summary>
    [Own] public IEGroundSurface? stand;

    /// <summary>Heard while it works.</summary>
    [SoundKey] public string? machineSound;

    /// <summary>So many bottles are still to come.</summary>
    [Saved("due", OnlyIfSet = true)] int due;

    public override void Init()
    {
        if (basket != null) pathToFollow.DeliverInto(basket);
        stand?.OnCharacterAttached += OnStood;
    }

    /// <summary>The milk of a can that was emptied just before the child left is not lost.</summary>
    public override void OnRoomReady()
    {
        int left = Math.Clamp(due, 0, MostOwed);
        for (due = 0; left > 0; left--) StartMachine();
    }

    public void StartMachine()
    {
        due++;
        Run(FillBottle());
    }

    /// <summary>The can that was emptied before it lets go of the hose.</summary>
    void OnStood(IObject thing)
    {
        if (thing is FillCan { isCanFilled: true } && nozzle is { IsSelected: false, Parent: null or FillCan } free)
            free.OnHandleInteractor(thing);
    }

    Steps FillBottle()
    {
        conveyorAnimation?.Restart("anim1");
        iSystem.Audio.PlayInLoop(machineSound);
        yield return Wait.Seconds(SecondsToFill);
        Link<IObject> bottle = this.ProduceFresh(bottles, new(pathToFollow.track.FirstVertex, pathToFollow.Position.Z - 1));
        bottle.Value?.SetParent(this);
        due--;
        yield return Wait.Seconds(SecondsToCap);
        if (bottle.Value is { IsSelected: false } thing && thing.Parent == this) pathToFollow.OnHandleInteractee(thing);
        if (due > 0) yield break;
        conveyorAnimation?.Play("anim0");
        iSystem.Audio.StopInLoopSound();
    }
}
