using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Underwater;

/// <summary>Holds the trident. When that is put on it, it glows, and three rows of bubbles rise through the whole room.</summary>
/// <remarks>With clips, "anim1" is the glow.</remarks>
public sealed class IETridentHolder : IObject, IRunsUntilStopped
{
    const int Rows = 3;
    const float GlowSeconds = 2, BubbleSeconds = 0.1f, RowSeconds = 1, Spacing = 0.4f, LeastDepth = 0.2f, MostDepth = 0.6f, Nearness = -46;

    /// <summary>Where the trident's pivot rests.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>The bubbles, one of which is drawn by lot each time.</summary>
    public List<Template> spawnObject = [];

    /// <summary>The glitter around a trident that is in its place.</summary>
    [Own] public Particles? MainParticle;

    /// <summary>Heard with the glow, and with each new bubble.</summary>
    [SoundKey] public string? tridentSound, bubblePopSound;

    [Own] Animator? animator;
    TimedTask? show;

    /// <summary>What is on it.</summary>
    public Link<IObject> trident { get; private set; }

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic, animator) = (ID.TRIDENTHOLDER, true, Get<Animator>());
        SetGlow(false);
    }

    public override bool Suits(IObject thing) => thing is IOTrident;

    public override bool Accepts(IObject thing) => trident.Value == null;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        show = Run(SpawnBubbles());
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalRotation = 0;
        thing.MoveTo(restPoint, isLocal: true);
        trident = thing;
        StopShow();
    }

    /// <summary>Without the trident no more bubbles come.</summary>
    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver == trident.Value)
        {
            StopShow();
            trident = null;
        }
        base.OnChildRemoved(leaver);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(trident.Value);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (spawnObject.Count == 0) check.Mistake(nameof(spawnObject), "it has no bubbles to send up: name one");
    }

    void IRunsUntilStopped.Stop() => StopShow();

    void StopShow()
    {
        show?.Stop();
        SetGlow(false);
    }

    void SetGlow(bool isOn)
    {
        MainParticle?.playing = isOn;
        animator?.Play(isOn ? "anim1" : "anim0");
    }

    Steps SpawnBubbles()
    {
        iSystem.Audio.PlayOneShot(tridentSound);
        SetGlow(true);
        yield return Wait.Seconds(GlowSeconds);
        SetGlow(false);
        var room = iSystem.Get<Collider>()!.Bounds;
        for (int row = 1; row <= Rows; row++)
        {
            float x = room.Left;
            for (int place = 1; x < room.Right; place++)
            {
                x = SendUp(room, row, place) + Spacing;
                iSystem.Audio.PlayOneShot(bubblePopSound);
                yield return Wait.Seconds(BubbleSeconds);
            }
            yield return Wait.Seconds(RowSeconds);
        }
    }

    /// <summary>One more bubble of a row, from below the room. Returns its x.</summary>
    float SendUp(Bounds room, int row, int place)
    {
        float height = room.Bottom - Stage.RandomBetween(LeastDepth, MostDepth);
        var bubble = iSystem.Spawn(spawnObject.GetRandomElement().Get<IOBubble>()!, new(room.Left, height, Nearness));
        var box = bubble.MainCollider.shape.Bounds;
        bubble.newPos = new(0, room.Top - box.Top * row, 0);
        bubble.Position = new(room.Left - box.Left * place, height - box.Top, Nearness);
        return bubble.Position.X;
    }
}
