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
