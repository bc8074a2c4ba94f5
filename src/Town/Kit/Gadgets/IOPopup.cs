namespace Wuvi.Kit.Gadgets;

/// <summary>A surprise: a tap turns it into one of its things.</summary>
public sealed class IOPopup : IOWrapping
{
    const float PopSeconds = 0.15f;

    /// <summary>What it may turn into.</summary>
    public List<Template> objects = [];

    /// <summary>Heard when it pops.</summary>
    [SoundKey] public string? popSound;

    public override void Init()
    {
        base.Init();
        popSound = iSystem.Audio.GetAudioKey(popSound, "");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOpened || IsAway) return false;
        iSystem.Audio.PlayOneShot(popSound);
        Get<Animator>()?.PlayIfItHas("pop");
        Unwrap(objects.GetRandomElement(), PopSeconds);
        return false;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (objects.Count == 0) check.Mistake(nameof(objects), "it has nothing to turn into");
    }
}
