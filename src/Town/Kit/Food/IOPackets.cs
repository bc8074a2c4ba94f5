using Wuvi.Kit.Gadgets;

namespace Wuvi.Kit.Food;

/// <summary>A packet that bursts at a tap and leaves its food behind.</summary>
public sealed class IOPackets : IOWrapping
{
    const string DefaultSound = "plastic wrapper crinkle sound";
    const int Shreds = 12;

    /// <summary>The food in it.</summary>
    public Template? packetfood;

    /// <summary>What is in it when that is no food.</summary>
    public Template? objectToSpawn;

    /// <summary>What flies about when it bursts.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard when it bursts; left out, it crinkles.</summary>
    [SoundKey] public string? packetsound = DefaultSound;

    /// <summary>Whether something else is used up in its place, such as the box that it lies in.</summary>
    public bool destroyParent;

    /// <summary>What "destroyParent" uses up.</summary>
    public Link<IObject> parentToDestroy;

    /// <summary>Seconds until it is gone.</summary>
    public float waitForSec = 0.2f;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOpened || IsSelected) return false;
        _renderer?.Enabled = false;
        poof?.Burst(Shreds);
        iSystem.Audio.PlayOneShot(packetsound);
        if (destroyParent && parentToDestroy.Value is { } box)
        {
            // It goes first, or it would take the food that appears in it along.
            SetParent(null);
            box.Node.SetActive(false);
            box.DestroySceneObject();
        }
        Unwrap(packetfood ?? objectToSpawn, waitForSec);
        return false;
    }
}
