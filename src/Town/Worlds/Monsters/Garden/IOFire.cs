using Wuvi.Kit.Cooking;

namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>A fire that a tap lights, and food that is laid over it. Left alone it burns down.</summary>
public sealed class IOFire : IOFireKnob
{
    /// <summary>The seconds that it burns with nothing over it.</summary>
    public float delay = 20;

    TimedTask? burning;

    /// <summary>Each new tap begins the time anew.</summary>
    protected override void AnnounceState()
    {
        base.AnnounceState();
        burning?.Stop();
        if (Burns) burning = Run(BurnDown());
    }

    Steps BurnDown()
    {
        do yield return Wait.Seconds(delay);
        while (IsNeeded);
        GoOutIfUnused();
    }
}
