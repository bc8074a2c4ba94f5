namespace Wuvi.Kit.Gadgets;

/// <summary>Takes its next colour at every tap, which goes on to what lies behind.</summary>
public sealed class ColorChange : IOTapTarget
{
    /// <summary>The colours that it takes, in order.</summary>
    public Tint[] colors = [];

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? sound;

    int i;

    [field: Own] SpriteRenderer body => field ??= Node.GetBelow<SpriteRenderer>()!;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(sound);
        Squash();
        Show(i + 1);
        return false;
    }

    [Saved("colour")]
    int Colour
    {
        get => i;
        set
        {
            if (value > 0) Show(value);
        }
    }

    protected override void Check(SettingsCheck check)
    {
        if (colors.Length == 0) check.Mistake(nameof(colors), "it needs at least one colour");
    }

    /// <summary>Before its first tap it has the colour that it is drawn in.</summary>
    void Show(int tap)
    {
        i = (tap - 1) % colors.Length + 1;
        body.tint = colors[i - 1];
    }
}

/// <summary>A fountain, or anything else that runs: tapped while it does, it goes on in another colour.</summary>
public sealed class ColorChangingFountain : IOSimpleTap
{
    /// <summary>The colours in which it runs. Every visit shuffles them.</summary>
    public Tint[] waterColor = [];

    /// <summary>What is coloured.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    /// <summary>Heard at a tap, when it is picked up, and where a clip calls "PlayEventTriggerSound".</summary>
    [SoundKey] public string? waterSound;

    int count;

    public override void Init()
    {
        base.Init();
        pickSound = waterSound;
        waterColor = Utilities.ShuffleArray([.. waterColor], Stage.Random.Next(10_000));
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (waterColor.Length > 0 && animator?.CurrentClip != "anim0")
        {
            spriteRenderer.tint = waterColor[count];
            count = (count + 1) % waterColor.Length;
        }
        PlayEventTriggerSound();
        return base.OnTap(point, pointerId);
    }

    public void PlayEventTriggerSound() => iSystem.Audio.PlayOneShot(waterSound);

    [Saved("colour")]
    Tint Colour
    {
        get => spriteRenderer.tint;
        set => spriteRenderer.tint = value;
    }
}
