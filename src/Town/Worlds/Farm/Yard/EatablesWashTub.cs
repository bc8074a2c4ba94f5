using Wuvi.Kit.Food;
using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Farm.Yard;

/// <summary>Fruit rides through its water. The mud fades on the way, and is gone before the end.</summary>
public sealed class EatablesWashTub : IOTapTarget
{
    const float BeforeFruit = 1;

    /// <summary>The way through the water, ridden from its start.</summary>
    [Own] public IOPath waterPath = null!;

    /// <summary>The foam that goes along in front of each fruit until it is clean.</summary>
    [Own] public Node block = null!;

    /// <summary>The part of the way after which a fruit is clean.</summary>
    public float value = 0.8f;

    /// <summary>Heard when a fruit is clean.</summary>
    [SoundKey] public string? cleanSound;

    [Own] readonly Dictionary<IObject, WaterObject> blockDictionary = [];

    /// <summary>A fruit has become clean since the last one left.</summary>
    public bool washed { get; private set; }

    sealed class WaterObject(Node? waterLayer)
    {
        public readonly Node? waterLayer = waterLayer;
        public bool washed;
    }

    public override void Init()
    {
        waterPath.OnPathStarted += Start;
        waterPath.OnPathFollowing += Wash;
        waterPath.OnPathCompleted += Release;
    }

    /// <summary>Whoever has been taken off on the way is as muddy as before.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        foreach (var (rider, water) in blockDictionary)
        {
            if (!rider.IsDestroyed && rider.Parent == waterPath) continue;
            Forget(rider, water);
            return;
        }
    }

    void Start(IObject rider)
    {
        // Let go over the tub on its way, it begins anew.
        if (blockDictionary.GetValueOrDefault(rider) is { } before) Forget(rider, before);
        rider.ToggleAllColliders(false);
        var foam = rider is IOFruits ? Copier.Instantiate(block, rider.Node, rider.Node.ToWorld(new(0, 0, -BeforeFruit))) : null;
        foam?.Show(true);
        blockDictionary[rider] = new(foam);
    }

    void Wash(float t, IObject rider)
    {
        if (rider is not IOFruits fruit) return;
        if (fruit is { isMuddy: true, mud.mud: var mud })
        {
            float left = 1 - Math.Clamp(t / value, 0, 1);
            mud.tint = new(left, left, left, left);
        }
        if (t <= value || blockDictionary.GetValueOrDefault(rider) is not { washed: false } water) return;
        if (fruit.isMuddy) iSystem.Audio.PlayOneShot(cleanSound);
        fruit.GetClean();
        water.waterLayer?.Destroy();
        water.washed = washed = true;
    }

    void Release(IObject rider)
    {
        if (blockDictionary.GetValueOrDefault(rider) is { } water) Forget(rider, water);
        washed = false;
        rider.SetParent(null);
        rider.OnReleased();
        // Nothing has caught it: beside the one before, or they would look like one.
        if (rider.Parent == null) this.LetFallBefore(rider);
    }

    void Forget(IObject rider, WaterObject water)
    {
        blockDictionary.Remove(rider);
        if (rider.IsDestroyed) return;
        rider.ToggleAllColliders(true);
        if (!water.washed) water.waterLayer?.Destroy();
        if (rider is IOFruits { mud.mud: var mud } fruit) mud.tint = fruit.Brown;
    }
}
