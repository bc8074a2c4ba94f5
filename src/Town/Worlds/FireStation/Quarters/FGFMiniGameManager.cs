using Wuvi.Kit.Machines.Printing;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>
/// The screen with the mazes, in which hoses are to be led to their fires. For a solved one, other things in the room cheer and the printer
/// prints something.
/// </summary>
public sealed class FGFMiniGameManager : IMazeBoard
{
    const float SecondsOfCheer = 2;

    /// <summary>What plays "anim1" for a solved maze, and "anim0" after that.</summary>
    public Links<Animator> OtherAnimations = new();

    /// <summary>It prints the reward, and nothing else: no finger reaches its button.</summary>
    public Link<IOPrint> printer;

    /// <summary>Heard as it prints.</summary>
    [SoundKey] public string? buzzerSound;

    public override void IUpdate()
    {
        printer.Value?.TouchCollider.Enabled = false;
        base.IUpdate();
    }

    public void PlayOtherAnimations(int state)
    {
        foreach (var cheerer in OtherAnimations) cheerer.Play($"anim{state}");
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        foreach (var cheerer in OtherAnimations)
            for (int state = 0; state < 2; state++) check.NeedsClip(nameof(OtherAnimations), cheerer, $"anim{state}");
    }

    protected override Steps Reward()
    {
        PlayOtherAnimations(1);
        iSystem.Audio.PlayOneShot(buzzerSound);
        Print();
        this.Invoke(() => PlayOtherAnimations(0), SecondsOfCheer);
        yield break;
    }

    /// <summary>Prints a prize, also for other games. While the last one has not been taken away, that hops instead.</summary>
    public void Print()
    {
        if (printer.Value is not { } machine) return;
        if (machine.bottleParent.Thing is { } last) last.Squash();
        else
        {
            machine.i = Stage.Random.Next(machine.bottles.Count);
            machine.Dispense();
        }
    }
}
