using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>Makes a new thing at every tap, without end. It hops out onto the ground.</summary>
public sealed class IOObjectSpawner : IOTapTarget
{
    /// <summary>The thing that it makes.</summary>
    public Template spawnObject = null!;

    /// <summary>Heard when a thing comes.</summary>
    [SoundKey] public string? spawnSound;

    public override void Init()
    {
        base.Init();
        id = ID.OBJECT_SPAWNER;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Log.Info("on tap object spawner");
        var copy = this.ProduceFresh(spawnObject, Node.Position);
        Get<Animator>()?.RestartIfItHas("tapped");
        iSystem.Audio.PlayOneShot(spawnSound);
        this.LetFallBefore(copy);
        return true;
    }
}
