namespace Wuvi.Kit.Liquids;

/// <summary>A <see cref="JuiceMachine"/> that refuses what is full already, and has a key to give away with its first drink.</summary>
public class IOIceCreamMachine : JuiceMachine
{
    const string Serving = "anim1", TapWater = "tap water on sound";

    /// <summary>The key. It belongs to this machine, where it comes back to.</summary>
    public Template? key;

    /// <summary>The picture of that key inside the machine, until it is given away.</summary>
    [Own] public SpriteRenderer? animKey;

    /// <summary>Where the key hangs once it is given away.</summary>
    [Own] public Node? spawnPosition;

    /// <summary>Heard while it serves.</summary>
    [SoundKey] public string? animSound = TapWater;

    /// <summary>Heard when its clip calls for it.</summary>
    [SoundKey] public string? eventTriggerSound = TapWater;

    /// <summary>Seconds for which nobody gets at the glass.</summary>
    public float waitForSec = 0.5f;

    /// <summary>A sound that its clip may start, and that ends when it serves.</summary>
    [Own] public AudioSource? audSrc;

    /// <summary>The key has been given away during this visit.</summary>
    public bool isKeyCreated { get; private set; }

    public override bool SavesItsParts => true;

    public override void Init()
    {
        base.Init();
        newSlot ??= Node.Find("Slot")?.Get<Derived_IEMugHolder>();
        newSlot?.SetISystem(iSystem);
    }

    /// <summary>A full glass gets no more.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsPouring || newSlot?.IsOccupied() != true || newSlot.iObj is not IOGlass { isFilled: true })
            return base.OnTap(point, pointerId);
        newSlot.ShowRefusal();
        return false;
    }

    /// <summary>For its clip: the first time in a visit the key comes out.</summary>
    public void EnableKey()
    {
        if (isKeyCreated || key == null || spawnPosition == null) return;
        isKeyCreated = true;
        var given = key.Instantiate(Node, spawnPosition.Position).Get<IObject>()!;
        given.SetISystem(iSystem);
        given.PlayPickSound();
        given.Squash();
        animKey?.Node.Visible = false;
    }

    /// <summary>For its clip.</summary>
    public void PlayEventTriggerSound() => iSystem.Audio.PlayOneShot(eventTriggerSound);

    /// <summary>For its clip.</summary>
    public void LoopSound() => audSrc?.Play();

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        node["MugHolder"] = newSlot?.ToJSONSafely();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        newSlot?.FromJSON(node.Entry("MugHolder"));
    }

    protected override void Serve()
    {
        juiceAnimator?.Restart(Serving);
        anim?.Restart(Serving);
        PlayAnimationSound(animSound);
        audSrc?.Stop();
        Pour(waitForSec);
    }
}
