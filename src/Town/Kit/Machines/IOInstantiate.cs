namespace Wuvi.Kit.Machines;

/// <summary>A source that never runs dry, such as a fruit bowl: a press makes a new thing, which the same finger carries off.</summary>
public class IOInstantiate : IOSimple
{
    /// <summary>What it gives, by chance.</summary>
    public List<Template> Items = [];

    /// <summary>Heard for every new thing.</summary>
    [SoundKey] public string? spawnSound;

    /// <summary>What a mere tap gives hops onto the floor; otherwise it comes down where the finger was.</summary>
    public bool hopsOut;

    /// <summary>The new thing is in the scene, and the finger is about to take it.</summary>
    public event Action<IObject>? OnObjectInstantiated;

    public override void Init()
    {
        base.Init();
        isStatic = true;
        if (Items.Count == 0) Complain("it has no \"Items\"", nameof(Items));
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (Items.Count == 0) return null;
        iSystem.Audio.PlayOneShot(spawnSound);
        Squash();
        var copy = Make(Items.GetRandomElement(), point);
        OnObjectInstantiated?.Invoke(copy);
        Log.Info($"Object instantiated{copy.Name}");
        var taker = copy.OnPointerDown(point, pointerId);
        // What no finger can carry would hang in the air.
        if (taker == null) copy.OnReleased();
        else if (hopsOut) this.HopOutIfOnlyTapped(copy);
        else this.StayIfOnlyTapped(copy);
        return taker;
    }

    protected virtual IObject Make(Template item, Vector2 point) => this.Produce(item, new(point, 0));
}
