namespace Wuvi.Core.Recipes;

/// <summary>The puff, the sparkles and the little tune with which something new appears; the template "kit/fanfare".</summary>
public sealed class Fanfare : Component
{
    public const string TemplateGuid = "kit/fanfare";

    /// <summary>The tune that goes with it.</summary>
    [SoundKey] public string? sound;

    /// <summary>How many particles each of its emitters lets go at once.</summary>
    public int burst = 7;

    public static void Greet(IEntity newcomer) => AssetLoader.instance.LoadAssetByGUID<Fanfare>(TemplateGuid)!.ShowAt(newcomer);

    /// <summary>A copy of this template plays in front of the thing, and is gone.</summary>
    public void ShowAt(IEntity thing)
    {
        var system = thing.GetISystem()!;
        var middle = new Vector3(thing.MainCollider.Bounds.Centre, InteractiveSystem.DRAG_Z_ORDER);
        Copier.Instantiate(Node, system.Node, middle).Get<Fanfare>()!.Play(system.Audio);
    }

    void Play(SoundManager audio)
    {
        audio.PlayOneShot(sound);
        var emitters = Node.GetAllBelow<Particles>();
        foreach (var emitter in emitters)
            for (int i = 0; i < burst; i++) emitter.Emit(Node.Position.AsVector2());
        this.Invoke(Node.Destroy, emitters.Max(emitter => emitter.life));
    }
}
