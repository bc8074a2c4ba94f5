using Wuvi.Kit.Magic;

namespace Wuvi.Worlds.Haunted;

/// <summary>Magic water. Each tap brings its next colour, and a bottle of colour that is poured in tints it.</summary>
public sealed class IOTapToChangeColor : IOTapTarget
{
    const float SecondsForLater = 1.7f, HalfWay = 0.5f;

    /// <summary>The layers of the water, drawn in white. They change one after the other.</summary>
    [Own] public List<SpriteRenderer> spriteRenderers = [];

    /// <summary>Its colours, one after the other. It begins with the second.</summary>
    public List<Tint> colors = [];

    /// <summary>Plays "anim1" at each tap; may be left out.</summary>
    [Own] public Animator? animation;

    /// <summary>Heard as each layer begins to change.</summary>
    [SoundKey] public string? sound;

    int index;

    /// <summary>The colour of the last tap, whatever bottle has been poured in since.</summary>
    public Tint currentColor { get; private set; }

    /// <summary>What all layers turn into, or have turned into: the colour of the last tap or bottle.</summary>
    public Tint waterColor { get; private set; }

    /// <summary>Raised at each new colour.</summary>
    public event Action? colorChanger;

    public override Aim Aim => Aim.At;

    /// <summary>Its first colour is there at once: a room begins in silence.</summary>
    public override void Init()
    {
        base.Init();
        id = ID.FAIRY_RIVER;
        Advance();
        foreach (var layer in spriteRenderers) layer.tint = waterColor;
    }

    /// <summary>What lies below it may answer the tap as well.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        animation?.Restart("anim1");
        ChangeColor();
        return false;
    }

    public void ChangeColor()
    {
        foreach (var (place, layer) in spriteRenderers.Index()) Run(Fade(layer, place < 2 ? place : SecondsForLater));
        Advance();
        colorChanger?.Invoke();
    }

    public override bool Suits(IObject thing) => thing is FairyColorBottle;

    public override bool Accepts(IObject thing) => !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        waterColor = ((FairyColorBottle)thing).BottleColor;
        Run(TintAll());
        thing.OnDump();
    }

    [Saved("index")]
    int Chosen
    {
        get => index;
        set => currentColor = colors[index = Math.Clamp(value, 0, colors.Count - 1)];
    }

    [Saved("colour")]
    Tint Water
    {
        get => waterColor;
        set
        {
            waterColor = value;
            foreach (var layer in spriteRenderers) layer.tint = waterColor;
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (colors.Count == 0) check.Mistake(nameof(colors), "it needs one at least");
        check.NeedsClip(nameof(animation), animation, "anim1");
    }

    void Advance()
    {
        index = (index + 1) % colors.Count;
        currentColor = waterColor = colors[index];
    }

    Steps Fade(SpriteRenderer layer, float delay)
    {
        yield return Wait.Seconds(delay);
        iSystem.Audio.PlayOneShot(sound);
        yield return Wait.For(Blend(layer, 0));
    }

    Steps TintAll()
    {
        iSystem.Audio.PlayOneShot(sound);
        foreach (var layer in spriteRenderers) yield return Wait.For(Blend(layer, HalfWay));
    }

    /// <summary>Towards the newest colour, also if that comes in the middle of it.</summary>
    Steps Blend(SpriteRenderer layer, float from)
    {
        for (float seconds = from; seconds < 1; seconds += Stage.TickSeconds)
        {
            layer.tint = Tint.Lerp(layer.tint, waterColor, seconds);
            yield return Wait.Frame;
        }
    }
}
